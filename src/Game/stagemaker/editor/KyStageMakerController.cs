namespace Vandrix;

/// <summary>What a battle's parts ask and tell, where somebody builds: there is one hero, no match and no server.</summary>
public sealed class KyStageMakerController : KyBattleController
{
    protected override string _roomId => "";
    protected override bool _isCustomBattle => false;
    protected override bool _isEventBattle => false;
    protected override bool _isCompeBattle => false;

    public void SetManualPlayer(structure.Player aPlayer, KyStageMakerHeroControl aHeroControl)
    {
        KyStageMakerMain.Instance.StageMakerPlayerManagerLink.RegistPlayer(aPlayer, EUserType.Owner, aHeroControl);
        _setupVandrix(aHeroControl, aPlayer.groupId);
        m_localPlayer = aHeroControl;
    }

    protected override void _setupVandrix(KyBattleHeroControl hero, int groupId)
    {
        base._setupVandrix(hero, groupId);
        if (m_UIStick != null) m_UIStick.SetInputCallback(onInputStick);
    }

    /// <summary>The plates of the lands stay as the builder has them: only lands that have been put show theirs.</summary>
    protected override void _setPlayerCameraParam(KyBattleHeroControl hero, KyMasterDataHeroCameraRecord? record)
    {
        if (m_CameraManager == null || record is null) return;
        FollowWith(m_CameraManager, hero, record);
        AdaptInterface((MASTER_HERO_ID)record.reset);
        if (m_UIStick != null) m_UIStick.IsXZOnly = true;
    }

    protected override bool _isOnline() => true;
    protected override bool _isGameLost() => false;
    protected override bool _isServer() => false;
    protected override bool _isHost() => false;
    protected override bool _isClient() => false;

    /// <summary>Whoever walks lays no row of pieces any more.</summary>
    private static void onInputStick(Vector3 aDir, bool aIsDash, int aRot)
    {
        bool isWalking = aDir != Vector3.Zero || aIsDash;
        if (isWalking && KyStageMakerActiveStageItem.IsValid) KyStageMakerActiveStageItem.Instance.OnHeroMove();
        OnInputStick(aDir, aIsDash, aRot);
    }
}

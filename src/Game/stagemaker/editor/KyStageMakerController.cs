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

    protected override bool _isOnline() => true;
    protected override bool _isGameLost() => false;
    protected override bool _isServer() => false;
    protected override bool _isHost() => false;
    protected override bool _isClient() => false;
}

namespace Vandrix;

/// <summary>Shows the target ring while the computer steers the player's hero, with the cursor on what it is after.</summary>
public sealed class AutoPlayRing : Component
{
    /// <summary>How far each level of the player's setting lifts the ring.</summary>
    private const float LevelHeight = 30;
    private const int Levels = 10;

    public KyBattleVandrix m_ring = null!;

    /// <summary>All of the ring that is seen.</summary>
    public SceneObject m_picture = null!;
    private float m_usualHeight;
    private bool m_isSetUp;
    private KyBattleObject? m_shownTarget;

    protected override void CreationStep() => m_usualHeight = ((RectTransform)Transform).AnchoredPosition.Y;

    protected override void FrameStep()
    {
        bool isShown = KyBattleController.IsActiveVandrixTargetAI() && KyBattleController.IsGameRunning && !KyBattleGuiFooter.IsSlideOut()
            && KyBattleController.GetCameraMode() == EBattleCameraMode.Player;
        m_picture.SetActive(isShown);
        m_ring.SetIsActiveTargetAI(isShown);
        if (!isShown || KyBattlePlayerManager.GetBattlePlayerOwner() is not { } owner) return;
        if (!m_isSetUp) SetUp(owner);
        ((RectTransform)Transform).SetAnchoredY(m_usualHeight + KyConfigParam.VandrixOffset % Levels * LevelHeight);
        m_ring.m_isShowFriend = KyConfigParam.IsVisibleFriend;
        KyBattleObject? target = owner.GetTargetBattleObject();
        if (target == m_shownTarget) return;
        m_shownTarget = target;
        m_ring.SetTarget(target);
    }

    private void SetUp(KyBattlePlayer owner)
    {
        m_isSetUp = true;
        m_ring.SetupStageIcon(KyBattleController.StageManager!, owner.m_groupId);
        m_ring.SetPivotTransform(owner.m_heroLink.Transform, KyBattleController.GetBattleCameraTransform());
        foreach (KyBattlePlayer player in KyBattlePlayerManager.BattlePlayerList!)
            m_ring.AddHeroIcon(player.m_playerInfoLink!, player.m_heroControlLink);
    }
}

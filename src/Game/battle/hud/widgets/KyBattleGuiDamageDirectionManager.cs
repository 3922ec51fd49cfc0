namespace Vandrix;

/// <summary>Gives each enemy an arrow that shows the player where a hit came from.</summary>
public sealed class KyBattleGuiDamageDirectionManager : Singleton<KyBattleGuiDamageDirectionManager>
{
    public KyBattleGuiDamageDirection[] m_damageDirList = [];

    /// <summary>None: the main camera.</summary>
    public Camera? m_mainCamera;
    private ESetupState m_setupState;

    private enum ESetupState { Setupping, Complete }

    /// <param name="aAttackerId">a user id</param>
    public static void EmitDamage(int aAttackerId)
    {
        if (!IsValid) return;
        foreach (KyBattleGuiDamageDirection arrow in Instance.m_damageDirList)
        {
            if (!arrow.IsTarget(aAttackerId)) continue;
            arrow.EmitDamage();
            return;
        }
    }

    protected override void FrameStep()
    {
        if (m_setupState == ESetupState.Complete || !KyBattleUtility.IsBattleRunning()) return;
        m_setupState = ESetupState.Complete;
        if (KyBattleController.IsReplayOrSpectate()) return;
        if (m_mainCamera == null) m_mainCamera = App.MainCamera;
        KyBattlePlayer[] enemies = KyBattlePlayerManager.GetEnemyTeamBattlePlayerArray();
        for (int i = 0; i < Math.Min(enemies.Length, m_damageDirList.Length); i++)
            m_damageDirList[i].RegistTargetPlayer(enemies[i], m_mainCamera);
    }
}

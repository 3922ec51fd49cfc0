namespace Vandrix;

/// <summary>Gives each enemy that hits the player an arrow, which shows where the hits come from.</summary>
public sealed class KyBattleGuiDamageDirectionManager : Singleton<KyBattleGuiDamageDirectionManager>
{
    /// <summary>As many as a team can have enemies.</summary>
    public KyBattleGuiDamageDirection[] m_damageDirList = [];

    /// <summary>None: the main camera.</summary>
    public Camera? m_mainCamera;

    /// <param name="aAttackerId">a user id; enemies may come and go during a battle</param>
    public static void EmitDamage(int aAttackerId)
    {
        if (!IsValid || KyBattleController.IsReplayOrSpectate()) return;
        if (KyBattlePlayerManager.GetBattlePlayerByUserId(aAttackerId) is { } attacker && !attacker.IsFriend()) Instance.Show(attacker);
    }

    private void Show(KyBattlePlayer attacker)
    {
        KyBattleGuiDamageDirection? arrow = ArrowFor(attacker.m_id);
        if (arrow == null) return;
        arrow.RegistTargetPlayer(attacker, m_mainCamera != null ? m_mainCamera : App.MainCamera);
        arrow.EmitDamage();
    }

    /// <summary>His own one, or else one that nobody has.</summary>
    private KyBattleGuiDamageDirection? ArrowFor(int attackerId)
    {
        KyBattleGuiDamageDirection? free = null;
        foreach (KyBattleGuiDamageDirection arrow in m_damageDirList)
        {
            if (arrow.IsTarget(attackerId)) return arrow;
            if (free == null && arrow.IsFree) free = arrow;
        }
        return free;
    }
}

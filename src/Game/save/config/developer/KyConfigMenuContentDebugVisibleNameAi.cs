namespace Vandrix;

/// <summary>Marks computer players by their names, or hides that.</summary>
public sealed class KyConfigMenuContentDebugVisibleNameAi : KyConfigMenuDebugContent
{
    public bool m_isInvisibleNameAi = true;

    public void OnButtonSwitch()
    {
        m_isInvisibleNameAi = !m_isInvisibleNameAi;
        KyBattlePlayerManager.SetIsInvisibleNameAi(m_isInvisibleNameAi);
        KyBattleGuiPlayerNameManager.RefreshName();
    }
}

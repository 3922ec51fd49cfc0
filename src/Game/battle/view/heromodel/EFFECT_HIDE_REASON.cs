namespace battle;

/// <summary>The reasons for which an effect is hidden; it shows again when none is left.</summary>
public sealed class EFFECT_HIDE_REASON
{
    public const int NONE = 0, GRAPHICLEVEL = 1, ARSETTING = 2;

    private int m_reason;

    public bool IsDisp => m_reason == NONE;

    public void SetFlag(int reason, bool on) => m_reason = on ? m_reason | reason : m_reason & ~reason;
}

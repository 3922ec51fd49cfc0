namespace Vandrix;

/// <summary>The reasons for which a hero's body collider is off; it is on while none holds.</summary>
public sealed class DISABLE_COLLIDER_REASON
{
    public const int TYPE_NONE = 0, TYPE_DEAD = 1, TYPE_FALL_DEATH_DEBUFF = 2, TYPE_SURPRISE_BOX = 4, TYPE_ALL = 7;

    private Collider? m_collider;
    private int m_reason;

    public bool IsEnable => m_reason == TYPE_NONE;

    public void SetCollider(Collider? collider) => m_collider = collider;
    public bool HasType(int reason) => (m_reason & reason) != 0;
    public void Reset() => SetFlag(TYPE_ALL, false);

    public void SetFlag(int reason, bool isOn)
    {
        m_reason = isOn ? m_reason | reason : m_reason & ~reason;
        if (m_collider != null) m_collider.Enabled = IsEnable;
    }
}

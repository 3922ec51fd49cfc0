namespace Vandrix;

/// <summary>Shows one of several sprites. Behind the last one comes the first.</summary>
public sealed class KyUguiImageSwitch : YbComponent
{
    /// <summary>None: the one on the own object or below it.</summary>
    public Image? m_imgTarget;
    public int m_defaultIndex;
    public Sprite[] m_spriteList = [];

    /// <summary>It keeps its own sprite until somebody chooses another.</summary>
    public bool m_isSkipOnStartSetSprite;
    private int m_index;

    public void SetSprite(int aIndex)
    {
        if (m_imgTarget == null || m_spriteList.Length == 0) return;
        m_index = m_spriteList.Length == 1 ? 0 : YbUtility.LimitLoopIndex(0, m_spriteList.Length - 1, aIndex);
        m_imgTarget.Sprite = m_spriteList[m_index];
    }

    public void Switch() => SetSprite(m_index + 1);

    protected override void _onStart()
    {
        base._onStart();
        if (m_imgTarget == null) m_imgTarget = GetComponentInChildren<Image>(includeInactive: true);
        if (!m_isSkipOnStartSetSprite) SetSprite(m_defaultIndex);
    }
}

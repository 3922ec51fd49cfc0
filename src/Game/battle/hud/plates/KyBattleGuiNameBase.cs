namespace Vandrix;

/// <summary>A plate that follows something on the stage; nearer ones are drawn over farther ones.</summary>
public abstract class KyBattleGuiNameBase : YbComponent
{
    /// <summary>How far it lies before the camera.</summary>
    protected float m_sortPosZ;
    protected int m_sortIndex;

    /// <summary>A plate of a higher rank is never covered by one of a lower rank, however near that is.</summary>
    public virtual int Rank => 0;

    public virtual float GetSortPosZ() => m_sortPosZ;
    public int GetSortIndex() => m_sortIndex;
    public void SetSortIndex(int aIndex) => m_sortIndex = aIndex;

    protected override void _onAwake()
    {
        m_sortPosZ = 0;
        m_sortIndex = 0;
    }
}

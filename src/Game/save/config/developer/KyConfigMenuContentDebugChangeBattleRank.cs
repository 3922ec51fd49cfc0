namespace Vandrix;

/// <summary>Two lists and a button for the battle rank, which have no effect.</summary>
public sealed class KyConfigMenuContentDebugChangeBattleRank : KyConfigMenuDebugContent
{
    public DropDown? m_rankListView, m_highLowListView;

    public void OnButtonClick() { }
}

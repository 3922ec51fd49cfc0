using Main.Common;
using structure;

namespace Main.Battle.Replay;

/// <summary>Some battles, one below the other.</summary>
public sealed class ReplayList : FixedListPanel<ReplayComponent, BattleReplayInfo>
{
    /// <summary>Tells that there is none.</summary>
    public SceneObject m_none = null!;

    public void SetData(List<BattleReplayInfo> list)
    {
        DataSource = list;
        UpdateItems();
        m_none.SetActive(list.Count == 0);
    }
}

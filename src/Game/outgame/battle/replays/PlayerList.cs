using Main.Common;
using structure;

namespace Main.Battle.Replay;

/// <summary>One team of a listed battle.</summary>
public sealed class PlayerList : FixedListPanel<PlayerComponent, BattleReplayPlayer>
{
    public void SetData(List<BattleReplayPlayer> list)
    {
        DataSource = list;
        UpdateItems();
    }
}

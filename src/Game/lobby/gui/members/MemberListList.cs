using common;
using Main.Common;

namespace Lobby;

/// <summary>The rows of the lounge's members.</summary>
public sealed class MemberListList : CustomListViewHeight<MemberListComponent, MemberListItem>
{
    public void SetData(MemberListView.Argument argument, List<LobbyPlayer> players)
    {
        float height = DefaultItem.layoutElement.PreferredHeight;
        DataSource.BeginUpdate();
        DataSource.Clear();
        DataSource.AddRange(players.Select(player => new MemberListItem(player, argument) { Height = height }));
        DataSource.EndUpdate();
    }

    public void RemoveData(int userId) => DataSource.RemoveAll(item => item.Target.userId == userId);

    protected override void CreationStep()
    {
        MeasureHeights = false;
        StartUp();
    }
}

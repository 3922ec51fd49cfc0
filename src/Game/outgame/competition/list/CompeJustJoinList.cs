using Main.Common;
using message;

namespace Main.Competition;

/// <summary>Who has just joined a competition or left it.</summary>
public sealed class CompeJustJoinList : CustomListView<CompeJustJoinComponent, PshMemberListUpdate>
{
    public void SetData(Queue<PshMemberListUpdate> news) => DataSource = new(news);
}

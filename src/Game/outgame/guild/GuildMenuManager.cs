using System.Reactive.Linq;
using Main.Common;
using message;
using Network.WebSocket;
using structure;

namespace Main.Community.UserGuild;

/// <summary>Leads to the screens of the guilds, and hands each what it is about. Only the home scene has them.</summary>
public sealed class GuildMenuManager : Singleton<GuildMenuManager>
{
    public GuildMyGuildView m_viewMyGuild = null!;
    public GuildSearchView m_viewSearch = null!;
    public GuildCreateView m_viewCreate = null!;
    public GuildLeaveView m_viewLeave = null!;
    public GuildDissolveView m_viewDissolve = null!;
    public GuildMigrationView m_viewMigration = null!;
    public GuildMigrationSelectView m_viewMigrationSelect = null!;
    public GuildTopView m_viewTop = null!;
    public GuildForceLeaveView m_viewForceLeave = null!;
    public GuildCheckEntryView m_viewCheckEntry = null!;
    public Sns.Follow.TimeLineView m_viewTimeline = null!;

    public GuildTopView GuildTopView => m_viewTop;

    /// <param name="aIsStack">the present screen can be come back to</param>
    public void ShowTop(bool aIsStack, Guild aTargetGuild, Action? aOnBackCallback)
    {
        m_viewTop.Ready(aTargetGuild, aOnBackCallback);
        Show(m_viewTop, aIsStack);
    }

    public void ShowTop(bool isStack, int guildId, Action? onBackCallback) =>
        ObservableSocket.Request(new ReqGetGuildInfo { guildId = guildId }).HoldTaps().Subscribe(
            answer => ShowTop(isStack, answer.guildInfo!, onBackCallback),
            static e => OutgameDialogManager.Instance.ShowInfomationDialog(e, static () => { })).BindTo(this);

    public void ShowMyGuild(bool aIsStack) => Show(m_viewMyGuild, aIsStack);
    public void ShowSearch(bool aIsStack) => Show(m_viewSearch, aIsStack);

    public void ShowCreate(bool aIsStack)
    {
        m_viewCreate.Ready(GuildCreateView.EInputType.Create, null);
        Show(m_viewCreate, aIsStack);
    }

    public void ShowEdit(bool aIsStack, Guild aTargetGuild)
    {
        m_viewCreate.Ready(GuildCreateView.EInputType.Edit, aTargetGuild);
        Show(m_viewCreate, aIsStack);
    }

    public void ShowLeave(bool aIsStack) => Show(m_viewLeave, aIsStack);
    public void ShowDissolve(bool aIsStack) => Show(m_viewDissolve, aIsStack);
    public void ShowMigration(bool aIsStack) => Show(m_viewMigration, aIsStack);

    public void ShowMigrationSelect(bool aIsStack, Guild aTargetGuild)
    {
        m_viewMigrationSelect.Ready(aTargetGuild);
        Show(m_viewMigrationSelect, aIsStack);
    }

    public void ShowForceLeave(bool aIsStack, Guild aTargetGuild)
    {
        m_viewForceLeave.Ready(aTargetGuild);
        Show(m_viewForceLeave, aIsStack);
    }

    public void ShowCheckEntry(bool aIsStack, Guild aTargetGuild)
    {
        m_viewCheckEntry.Ready(aTargetGuild);
        Show(m_viewCheckEntry, aIsStack);
    }

    /// <summary>
    /// The time line lies on the home screen, or on the room in which the player waits. If the way there fails, nothing is shown later on.
    /// </summary>
    public void ShowGuildTimeline(Guild aTargetGuild)
    {
        MainContentView? room = Battle.WaitingRoom.Below;
        if (room != null)
        {
            MainContentViewManager.Instance.ReturnTo(room,
                () => Streams.NextFrame().Subscribe(_ => ShowPosts(aTargetGuild)).BindTo(this));
            return;
        }
        IObservable<bool> refusal = MainContentViewManager.Instance.BeforeDisplayAsObservable().Where(static isShown => !isShown);
        this.EveryFrame()
            .TakeUntil(refusal)
            .Where(static _ => FooterMenu.Instance.IsTopView())
            .Take(1)
            .Subscribe(_ => ShowPosts(aTargetGuild))
            .BindTo(this);
        FooterMenu.Instance.ShowHomeMenu(cameraanim: true, ignoreOnViewComplete: true);
    }

    private void ShowPosts(Guild guild)
    {
        m_viewTimeline.ReadyGuildTimeLine(guild);
        m_viewTimeline.Show();
    }

    private static void Show(MainContentView screen, bool isStacked)
    {
        if (isStacked) screen.Show();
        else screen.ShowNoStack();
    }
}

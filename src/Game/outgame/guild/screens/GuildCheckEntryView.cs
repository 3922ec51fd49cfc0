/*
 * Lists the players who ask to join one guild. Ready has to set the guild before BeforeDisplay,
 * which loads the requests and makes a CheckEntry item of each. The rows send the master's
 * decision themselves and report it to _onTapItem, which keeps the guild record, the list and the
 * member count in step.
 */
using Main.Common;
using message;
using Network.WebSocket;
using System.Reactive.Linq;
using structure;

namespace Main.Community.UserGuild;

/// <summary>Those who ask to join a guild, for its master to answer.</summary>
public sealed class GuildCheckEntryView : MainContentView
{
    public GuildProfileList m_guildProfileList = null!;
    public TextLabel m_txtNumMembers = null!, m_txtNumMemberLimit = null!;
    public SceneObject m_goNobody = null!;
    [NotInTemplate] public Guild? m_targetGuild;

    public void Ready(Guild aTargetGuild) => m_targetGuild = aTargetGuild;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        Guild guild = m_targetGuild!;
        ShowMemberNum();
        // The list is filled before true is passed on. A failed request shows a dialog and yields
        // false in place of an error.
        return ObservableSocket.Request(new ReqGetGuildJoinRequest { guildId = guild.guildId })
            .Do(answer =>
            {
                m_guildProfileList.SetData(answer.requestUsers.ConvertAll(applicant =>
                    new GuildProfileItem(EGuildProfileComponentType.CheckEntry, applicant, guild) { onTapCallbackCheckEntry = _onTapItem }));
                NoteWhetherAnybodyWaits();
            })
            .Select(static _ => true)
            .Catch((Exception e) =>
            {
                OutgameDialogManager.Instance.ShowInfomationDialog(e, null);
                return Observable.Return(false);
            });
    }

    private void _onTapItem(GuildProfileItem aItem, bool aIsApprove)
    {
        // True comes only after the server has accepted, so the member is added to the record in
        // memory without another load. False stands for a rejection or a settled error, and the
        // request merely leaves the list.
        if (aIsApprove)
        {
            aItem.guild.members.Add(aItem.profile);
            ShowMemberNum();
        }
        m_guildProfileList.DataSource.Remove(aItem);
        NoteWhetherAnybodyWaits();
    }

    private void ShowMemberNum()
    {
        m_txtNumMembers.Text = $"{m_targetGuild.MemberNum()}";
        m_txtNumMemberLimit.Text = $"{m_targetGuild!.memberCapacity}";
    }

    private void NoteWhetherAnybodyWaits()
    {
        bool isNobody = m_guildProfileList.DataSource.Count == 0;
        m_goNobody.SetActive(isNobody);
        // The badge in GuildNoButtonComponent depends on this flag, so it goes out when a row is
        // next bound to this record.
        if (isNobody) m_targetGuild!.isQueueRequest = false;
    }
}

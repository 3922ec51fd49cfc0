/*
 * Shows one player with the buttons for the task that the item's Type names. Handing over the
 * guild and removing a member only open a confirmation window. Approving and rejecting send a
 * request through Decide, which reports the outcome to the item's callback, and the owner of the
 * list updates it from there. The click handlers read Item when they run, as SetData can bind the
 * row to another player.
 */
using Main.CacheData;
using Main.Common;
using Main.Windows;
using message;
using Network.WebSocket;
using Protocol;
using static Main.Community.UserGuild.EGuildProfileComponentType;

namespace Main.Community.UserGuild;

/// <summary>A player in the hands of the guild's master: to follow him, to be let in, or to be removed.</summary>
public sealed class GuildProfileComponent : CustomListViewItem<GuildProfileItem>
{
    public GuildMember m_member = null!;
    public SceneObject m_goMigrationRoot = null!, m_goCheckEntryRoot = null!, m_goForceLeaveRoot = null!;
    public Button m_btnMigration = null!, m_btnApprove = null!, m_btnReject = null!, m_btnForceLeave = null!;

    private bool HasSeat => Item.guild.MemberNum() < Item.guild.memberCapacity;

    public override void SetData(GuildProfileItem item)
    {
        Item = item;
        m_member.SetData(item.profile);
        m_goMigrationRoot.SetActive(item.Type == Migration);
        m_goCheckEntryRoot.SetActive(item.Type == CheckEntry);
        m_goForceLeaveRoot.SetActive(item.Type == ForceLeave);
    }

    protected override void StartStep()
    {
        m_btnMigration.Click.Add(() => WindowsManager.Instance
            .Show<GuildConfirmMigration, (structure.Guild, structure.Profile)>((Item.guild, Item.profile)));
        m_btnForceLeave.Click.Add(() => WindowsManager.Instance
            .Show<GuildConfirmForceLeave, (structure.Guild, structure.Profile)>((Item.guild, Item.profile)));
        m_btnApprove.OnClickUnique(_ => Approve()).BindTo(this);
        m_btnReject.OnClickUnique(_ => Reject()).BindTo(this);
    }

    protected override void Release()
    {
        m_member.Release();
        base.Release();
    }

    /// <summary>A member may have left a full guild since its page was loaded.</summary>
    private void Approve()
    {
        // A free seat in the record at hand sends the approval at once. At 30 of 30 the guild is
        // loaded first, and the refusal appears only if it is still full. The second look reads
        // Item.guild and not the answer, so it counts on the load updating that same record.
        if (HasSeat) LetIn();
        else
            ObservableUserData.GetGuildInfo(Item.guild).Subscribe(_ =>
            {
                if (HasSeat) LetIn();
                else GuildUtility.TellRefusal(TEXT_ID_NETWORK.ERROR_GUILD_MEMBER_CAPACITY_OVER);
            }, static _ => { }).BindTo(this);
    }

    private void LetIn() =>
        Decide(new ReqGuildJoinRequestApprove { guildId = Item.guild.guildId, userId = Item.profile.userId }, isApproval: true);

    private void Reject() =>
        Decide(new ReqGuildJoinRequestCancel { guildId = Item.guild.guildId, userId = Item.profile.userId }, isApproval: false);

    /// <summary>The row may show somebody else by the time of the answer.</summary>
    private void Decide<TAnswer>(IRequest<packet.Rpc, TAnswer> request, bool isApproval) where TAnswer : Record
    {
        GuildProfileItem decided = Item;
        // Not bound to the row, unlike the load in Approve, so the callback hears the answer even
        // when the row is gone.
        ObservableSocket.Request(request).HoldTaps().Subscribe(
            _ => decided.onTapCallbackCheckEntry?.Invoke(decided, isApproval),
            error => OutgameDialogManager.Instance.ShowInfomationDialog(error, () =>
            {
                // A settled error reports false even for an approval, so the applicant leaves the
                // list without becoming a member. After another error the item stays and can be
                // answered again.
                if (GuildUtility.IsSettled(error)) decided.onTapCallbackCheckEntry?.Invoke(decided, false);
            }));
    }
}

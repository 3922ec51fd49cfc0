/*
 * Takes the player out of one guild when the long press watched by the base class is complete.
 * Success brings the local guild list up to date; an error closes the window and reloads that
 * list.
 */
using Main.CacheData;
using Main.Common;
using Main.Community.UserGuild;
using message;
using structure;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

public sealed class GuildConfirmLeave : GuildConfirmWindow<Guild>
{
    public GuildInfo m_guildInfo = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(Guild aTargetGuild)
    {
        base.BeforeOpen(aTargetGuild);
        m_guildInfo.SetData(aTargetGuild);
    }

    protected override void Confirm() => Send(new ReqLeaveGuild { guildId = item.guildId }, answer =>
    {
        GuildUtility.Forget(item);
        // The next main guild comes from the answer, not from a choice made here, and is set
        // before the list is sorted.
        GuildUtility.SetMainGuild(answer.mainGuildId);
        GuildUtility.SortMyGuildList();
        CloseWith(TX_GUILD_LEAVE_SUCCESS_TITLE, TX_GUILD_LEAVE_SUCCESS_MSG);
    }, _ =>
    {
        Close();
        // The screen is left only when the reloaded list has arrived.
        ObservableUserData.GetGuildList().Subscribe(static _ => MainContentViewManager.Instance.OnClickBackButton(), static _ => { });
    });
}

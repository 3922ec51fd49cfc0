/*
 * Shows a player's name, left empty if the news has no member info, with a text for joining or
 * leaving; every event type other than EVENT_TYPE_MEMBERIN is shown as leaving.
 */
using Main.Common;
using message;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

/// <summary>One player who has just joined or left.</summary>
public sealed class CompeJustJoinComponent : CustomListViewItem<PshMemberListUpdate>
{
    public TextLabel m_txtPlayerName = null!, m_txtMessage = null!;

    public override void SetData(PshMemberListUpdate item)
    {
        Item = item;
        m_txtPlayerName.Text = item.memberInfo?.name ?? "";
        bool hasJoined = item.eventType == PshMemberListUpdate.EventType.EVENT_TYPE_MEMBERIN;
        m_txtMessage.Text = KyMasterDataText.GetText(hasJoined ? TX_COMPE_TOP_JUST_JOIN : TX_COMPE_TOP_JUST_CANCEL_JOIN);
    }
}

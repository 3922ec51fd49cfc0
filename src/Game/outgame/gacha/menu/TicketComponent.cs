/*
 * Fills one row of a ticket list from a TicketItem: name and icon are looked up by ticket id,
 * while the count comes from the item itself.
 */
using Main.Common;

namespace Main.Abatar.HeroGacha;

/// <summary>How many tickets of one kind the player has.</summary>
public sealed class TicketComponent : FixedListPanelComponent<TicketItem>
{
    public TextLabel txtName = null!, txtCount = null!;
    public Image imgIcon = null!;

    public override void SetData(TicketItem item)
    {
        Item = item;
        txtName.Text = KyMasterDataUtility.GetTicketName(item.ticketId);
        txtCount.Text = $"{item.count:N0}";
        disposables.Add(imgIcon.ShowLoaded(KyMasterDataTicket.GetRecordById(item.ticketId)?.Image()));
    }
}

public sealed record TicketItem(int ticketId, int count);

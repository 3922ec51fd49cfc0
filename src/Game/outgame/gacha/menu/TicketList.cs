using Main.CacheData;
using Main.Common;

namespace Main.Abatar.HeroGacha;

/// <summary>The player's tickets for one kind of gachas.</summary>
public sealed class TicketList : FixedListPanel<TicketComponent, TicketItem>
{
    /// <returns>true when there is nothing to list; the rows stay as they were then</returns>
    public bool SetData(bool isHeroTicket)
    {
        var kind = isHeroTicket ? MASTER_GACHA_ID.GACHA_MB_HEROTICKET : MASTER_GACHA_ID.GACHA_MB_CARDTICKET;
        customItems.Clear();
        foreach (KyMasterDataTicketRecord ticket in KyMasterDataTicket.GetAllRecords())
        {
            int count = ObservableUserData.Ticket.Get(ticket.ticket_id)?.count ?? 0;
            if (ticket.ticket_type == (int)kind && (count != 0 || ticket.display == 1))
                customItems.Add(new TicketItem(ticket.ticket_id, count));
        }
        if (customItems.Count == 0) return true;
        UpdateItems();
        return false;
    }
}

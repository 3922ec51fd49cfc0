/*
 * Sets and clears the flags that tell of newly playable gachas. CheckBadges lists what can be
 * drawn now and compares it with what the player has seen, which is loaded from the save at the
 * first check. DelGachaBadge turns the playable lists into the seen ones, saves them and hides the
 * flags. It relies on an earlier SetGachaBadge, since without a check there is nothing to note.
 */
using Main.Abatar.HeroGacha;
using Main.CacheData;
using Network.WebSocket;
using static Vandrix.MASTER_GACHA_ID;

namespace Main.Abatar;

// The flags on the tabs and on the footer: a gacha is new from when it can be drawn until the player leaves this screen.
public sealed partial class MenuListView
{
    /// <summary>What could be drawn at the last check.</summary>
    private readonly List<int> newPlayableCardGachaIds = [], newPlayableHeroGachaIds = [];

    /// <summary>What the player has seen, as it is saved. None before the first check.</summary>
    private List<int>? playableCardGachaIds, playableHeroGachaIds;

    /// <summary>
    /// If loading fails, the error is dropped and the flags stay as they were.
    /// </summary>
    public void SetGachaBadge() => LoadData().Subscribe(_ => CheckBadges(), static _ => { }).BindTo(this);

    public void DelGachaBadge()
    {
        // Until this tutorial is done nothing is noted as seen, and flags that are on stay on.
        if (!KyGameStatus.Instance.tutorials.Contains((int)structure.TutorialId.TUTORIAL_HOME_SEQUENTIAL_ID_END)) return;
        NoteSeen(playableCardGachaIds, newPlayableCardGachaIds, ESaveId.HomePlayableCardGachaIds);
        NoteSeen(playableHeroGachaIds, newPlayableHeroGachaIds, ESaveId.HomePlayableHeroGachaIds);
        FooterMenu.Instance.SetActiveBadgeCardGacha(false);
        FooterMenu.Instance.SetActiveBadgeHeroGacha(false);
        imgCardGachaBadge.SetActive(false);
        imgHeroGachaBadge.SetActive(false);
    }

    private static void NoteSeen(List<int>? seen, List<int> playable, ESaveId entry)
    {
        // Before the first check the playable list is still empty, and saving it would wipe out
        // the saved ids.
        if (seen is null) return;
        // Compared as sets, so a mere change of order does not cause a save.
        if (!seen.ToHashSet().SetEquals(playable)) KySave.SaveHomeValues(entry, playable);
        // Replaces rather than adds: with 1 and 2 seen and 2 and 3 playable, 2 and 3 remain. Gacha
        // 1 will thus count as new when it can be drawn again.
        ObservableUserData.Replace(seen, playable);
    }

    /// <summary>Draws for tickets do not count.</summary>
    private static bool IsPlayable(KyMasterDataCardGachaRecord gacha)
    {
        if (!PlayWindow.Of(gacha, ObservableUserData.CardGacha.Get(gacha.id), ServerDateTime.Now()).IsOpen) return false;
        if (KyMasterDataCardGachaPrice.GetRecord(gacha.id, Rank) is not { } price) return false;
        bool takesTickets = (MASTER_GACHA_ID)gacha.currency is GACHA_MB_CARDTICKET or GACHA_MB_HEROTICKET;
        // A first button with a count below 1 passes without a look at the payment, even for
        // tickets. That is why ticket id 0 is enough here: ticket currencies never reach CanPay.
        return price.button1_count < 1 || (!takesTickets && GachaPayment.CanPay(gacha.currency, price.button1_price, ticketId: 0));
    }

    private static bool IsPlayable(KyMasterDataHeroGachaRecord gacha)
    {
        if (!HeroGachaUtility.IsOffered(gacha)) return false;
        if (!PlayWindow.Of(gacha, ObservableUserData.HeroGacha.Get(gacha.id), ServerDateTime.Now()).IsOpen) return false;
        // A missing price counts as payable here, whereas a card gacha without a price is not
        // playable.
        bool canPay = KyMasterDataHeroGachaPrice.GetRecord(gacha.id, Rank) is not { } price
            || GachaPayment.CanPay(gacha.currency, price.price, price.ticket_id);
        return canPay && HeroGachaUtility.IsConditionPlayable(gacha);
    }

    private void CheckBadges()
    {
        if (ObservableUserData.User is null) return;
        // Loaded once; later checks use the list in memory, which NoteSeen keeps in step with the
        // save.
        playableCardGachaIds ??= KySave.LoadHomeValues<int>(ESaveId.HomePlayableCardGachaIds);
        playableHeroGachaIds ??= KySave.LoadHomeValues<int>(ESaveId.HomePlayableHeroGachaIds);
        List<KyMasterDataCardGachaRecord> cardGachas = KyMasterDataCardGacha.GetEnableRecordList() ?? [];
        List<KyMasterDataHeroGachaRecord> heroGachas = KyMasterDataHeroGacha.GetEnableRecordList();
        ObservableUserData.Replace(newPlayableCardGachaIds, cardGachas.FindAll(IsPlayable).ConvertAll(static gacha => gacha.id));
        ObservableUserData.Replace(newPlayableHeroGachaIds, heroGachas.FindAll(IsPlayable).ConvertAll(static gacha => gacha.id));
        // Only an id not yet seen turns the flag on: with 1 and 2 seen, a playable 3 does, while
        // the loss of 1 does not. Nothing here turns it off.
        if (newPlayableCardGachaIds.Except(playableCardGachaIds).Any())
        {
            FooterMenu.Instance.SetActiveBadgeCardGacha(true);
            imgCardGachaBadge.SetActive(true);
        }
        if (newPlayableHeroGachaIds.Except(playableHeroGachaIds).Any())
        {
            FooterMenu.Instance.SetActiveBadgeHeroGacha(true);
            imgHeroGachaBadge.SetActive(true);
        }
    }
}

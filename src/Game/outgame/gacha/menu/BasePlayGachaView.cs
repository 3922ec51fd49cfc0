using Main.CacheData;
using Main.Common;
using static Vandrix.KyMasterDataText;
using static Vandrix.MASTER_GACHA_ID;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Abatar;

/// <summary>A screen from which draws are made: it checks the payment, asks the player, sends the draw and takes in what it gave.</summary>
public abstract partial class BasePlayGachaView : MainContentView
{
    /// <summary>What draws have given on the side and the player has not been told of. The menu of draws shows and empties it.</summary>
    public static readonly List<int> temprewardids = [];

    /// <summary>The player lacks gems, and wants to get some.</summary>
    public UiEvent onGoShop = new();

    /// <summary>The answer is in the caches and in <see cref="MainViewArgs"/>.</summary>
    public UiEvent onResPlayCardGachaSingle = new(), onResPlayCardGachaMulti = new(), onResPlayHeroGacha = new();

    static BasePlayGachaView() => Loop.WasReset += temprewardids.Clear;

    protected static structure.User User => ObservableUserData.User!;
    protected static int Rank => (int)User.mostBattleRank;
    private static OutgameDialogManager Dialogs => OutgameDialogManager.Instance;

    /// <summary>Stores a stock of medals, and notes a reward for each that is new.</summary>
    protected static void TakeMedals(structure.UserMedalInfo? stock)
    {
        if (stock is null) return;
        int before = ObservableUserData.UserMedalInfos.Get(stock.medalType)?.count ?? 0;
        ObservableUserData.AddUserMedal(stock);
        for (int count = before; count < stock.count; count++)
            temprewardids.Add(KyMasterDataUtility.GetHeroGachaMedalRewardId(stock.medalType));
    }

    private static void Confirm(TEXT_ID_MAIN question, int owned, int cost, Action play) => Dialogs.ShowConfirmDialog(
        GetText(TX_HOME_COMMON_CONFIRM),
        string.Format(GetText(question), owned, cost),
        play,
        GetText(TX_HOME_COMMON_OK),
        GetText(TX_HOME_COMMON_CANCEL));

    private static void CheckTickets(int ticketId, int cost, TEXT_ID_MAIN question, TEXT_ID_MAIN shortage, Action play)
    {
        if (cost < 1) return;
        int owned = GachaPayment.Tickets(ticketId);
        if (owned >= cost) Confirm(question, owned, cost, play);
        else Dialogs.ShowInfomationDialog(GetText(TX_HOME_COMMON_CONFIRM), GetText(shortage), null, null);
    }

    private void CheckMoney(MASTER_GACHA_ID currency, int cost, TEXT_ID_MAIN question, Action play)
    {
        if (cost < 1) return;
        bool isPaidOnly = currency == GACHA_MB_PAID;
        int money = User.Money(isPaidOnly);
        if (money >= cost)
        {
            Confirm(question, money, cost, play);
            return;
        }
        Dialogs.ShowConfirmDialog(
            GetText(TX_HOME_COMMON_CONFIRM),
            GetText(isPaidOnly ? TX_HOME_GACHA_NO_BITMONEY00 : TX_HOME_GACHA_NO_BITMONEY01),
            onGoShop.Raise,
            KyTextSetter.GetGoToShop(),
            KyTextSetter.GetCloseText());
    }
}

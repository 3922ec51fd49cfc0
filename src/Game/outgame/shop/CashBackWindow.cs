/*
 * Shows the paid, free and bonus gems that were returned, and counts them into the cached user as
 * it opens. BeforeOpen fills the rows through ShowAmount, which also gathers the text that
 * ConfirmReceipt later shows in a second dialog. The header is brought up to date only at that
 * confirmation, and the window closes when the second dialog returns.
 */
using System.Reactive.Linq;
using Main.CacheData;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>Tells of gems that the server has returned to the player, and adds them to the player's record here.</summary>
public sealed class CashBackWindow : BaseWindow<(int Paid, int Free, int Bonus)>
{
    public TextLabel title = null!, titleMsg = null!;
    public TextLabel paidMoneyMsg = null!, paidMoneyAdd = null!, paidMoneyAmont = null!;
    public TextLabel freeMoneyMsg = null!, freeMoneyAdd = null!, freeMoneyAmount = null!;
    public TextLabel bonusMsg = null!, bonusAdd = null!, bonusAmount = null!;
    public SceneObject paidMoneyItemRoot = null!, freeMoneyNameItemRoot = null!, bonusItemRoot = null!;
    public Button getButton = null!;

    /// <summary>
    /// One line for each amount that is not zero, each with a line break in front, so that it can
    /// follow the received message directly.
    /// </summary>
    private string receivedDetailText = "";

    protected override void StartStep()
    {
        base.StartStep();
        getButton.OnClickUnique(_ => ConfirmReceipt()).BindTo(this);
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen((int Paid, int Free, int Bonus) item)
    {
        title.Text = GetText(TX_MAIN_CASHBACK_TITLE);
        titleMsg.Text = GetText(TX_MAIN_CASHBACK_MSG);
        paidMoneyMsg.Text = GetText(TX_MAIN_CASHBACK_PAID_MONEY_MSG);
        freeMoneyMsg.Text = GetText(TX_MAIN_CASHBACK_FREE_MONEY_MSG);
        bonusMsg.Text = GetText(TX_MAIN_CASHBACK_BONUS_MSG);
        // Emptied before ShowAmount appends to it; otherwise a second opening would repeat the
        // lines of the first.
        receivedDetailText = "";
        ShowAmount(item.Paid, paidMoneyItemRoot, paidMoneyAmont, paidMoneyAdd, TX_MAIN_CASHBACK_PAID_MONEY_ADD);
        ShowAmount(item.Free, freeMoneyNameItemRoot, freeMoneyAmount, freeMoneyAdd, TX_MAIN_CASHBACK_FREE_MONEY_ADD);
        ShowAmount(item.Bonus, bonusItemRoot, bonusAmount, bonusAdd, TX_MAIN_CASHBACK_FREE_MONEY_ADD);
        // Needs a loaded user, and adds at each opening, so one refund must open the window only
        // once. Bonus gems count as free ones: Paid 100, Free 50 and Bonus 20 add 100 to
        // moneyCharge and 70 to moneyFree.
        ObservableUserData.User!.moneyCharge += item.Paid;
        ObservableUserData.User.moneyFree += item.Free + item.Bonus;
    }

    private void ShowAmount(int amount, SceneObject root, TextLabel number, TextLabel addition, TEXT_ID_MAIN format)
    {
        // A zero amount hides its row and stays out of the receipt. The labels are still written,
        // so a hidden row keeps no old number.
        root.SetActive(amount != 0);
        number.Text = $"{amount:N0}";
        addition.Text = string.Format(GetText(format), amount);
        if (amount != 0) receivedDetailText += "\n" + addition.Text;
    }

    private void ConfirmReceipt() => CommonDialogManager.Instance
        .ShowDialogAsObservable("TX_CASHBACK_SUCCESS", dialog =>
        {
            dialog.TitleText = GetText(TX_HOME_COMMON_INFO);
            dialog.BodyText = GetText(TX_MAIN_CASHBACK_RECEIVED) + receivedDetailText;
            dialog.AddButton(GetText(TX_HOME_COMMON_OK), 0, true);
        }, -1, null)
        .Do(static _ => MainControl.Instance.PlayerInfo().UpdateView())
        .SelectMany(static dialog => dialog.OnReturnAsObservable())
        .Subscribe(_ => Close())
        .BindTo(this);
}

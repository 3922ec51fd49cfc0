/*
 * Shows when the name was last changed, when a change is free again, what the player has and what
 * the change costs. Pay answers true if the charged money covers the price; if not, it offers the
 * way to the shop. ProfileView opens the window when the server asks for money, and sends its
 * request again only after true.
 */
using Main.CacheData;
using Network.WebSocket;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>
/// Asks whether a new name is worth its price, as the last one is recent. It is opened with the time of that change; the answer is
/// whether the player pays.
/// </summary>
public sealed class ConfirmChangeProfile : BaseWindowCallback<long, bool>
{
    private const string TimeForm = "yyyy/MM/dd HH:mm";

    public TextLabel txtLastUpdateDate = null!, txtReleaseDate = null!, txtMoneyCharge = null!, txtPrice = null!;
    public Button btnSubmit = null!;

    private static KyMasterDataAllRecord Terms => KyMasterDataAll.GetRequired(vdx_Param_All_ID.CHANGE_PROFILE_PARAM);

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        btnSubmit.Click.Add(Pay);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(long item)
    {
        DateTime changed = ServerDateTime.FromUnixTime((int)item);
        txtLastUpdateDate.Text = changed.ToString(TimeForm, null);
        // param2 is a number of hours: with 24, a change at 10:00 would be free again at 10:00 on
        // the next day.
        txtReleaseDate.Text = changed.AddHours(Terms.param2).ToString(TimeForm, null);
        txtMoneyCharge.Text = $"{ObservableUserData.User!.moneyCharge:N0}";
        txtPrice.Text = $"{(int)Terms.param1}";
    }

    private void Pay()
    {
        // Only charged money counts, and an amount equal to the price is enough.
        if (ObservableUserData.User.Money(chargedOnly: true) >= (int)Terms.param1)
        {
            DoSubmitDelegate(true);
            Close();
            return;
        }
        OutgameDialogManager.Instance.ShowConfirmDialog(
            KyMasterDataText.GetText(TX_HOME_GACHA_NO_BITMONEY00),
            KyMasterDataText.GetText(TX_TIME_REWARD_MSG_01),
            () =>
            {
                // The caller gets its answer before the shop opens, so the change of name is
                // dropped and not left waiting.
                DoSubmitDelegate(false);
                Close();
                MainControl.Instance.viewShop!.Show();
            },
            KyMasterDataText.GetText(TX_COMPE_CREATE_TO_SHOP),
            KyMasterDataText.GetText(TX_MAIN_COMMON_WINDOW_CLOSE));
    }
}

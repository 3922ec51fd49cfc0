using System.Reactive.Disposables;
using static Vandrix.MASTER_GACHA_ID;

namespace Main.Abatar;

/// <summary>The parts of one button that starts a draw, in a row of either list.</summary>
/// <param name="Playable">shown while the player can pay</param>
internal sealed record PriceButton(
    Button Button, TextLabel Title, TextLabel Price, Image Icon, Image Window, Image Hatching, SceneObject Lock, SceneObject[] Playable)
{
    /// <summary>Places in a row's arrays of sprites and colours.</summary>
    public const int Usual = 0, PaidOnly = 1;

    public void Reset(string title, string? price)
    {
        Button.SceneObject.SetActive(true);
        Title.Text = title;
        Price.Text = price ?? "";
        Icon.SceneObject.SetActive(false);
        Lock.SetActive(false);
        Window.Enabled = Hatching.Enabled = true;
        ShowPlayable(false);
    }

    public void Paint(Sprite sprite, Color window, Color hatching)
    {
        Button.GetComponent<Image>()!.Sprite = sprite;
        Window.Color = window;
        Hatching.Color = hatching;
    }

    /// <summary>The sign of what is paid with, and whether the player has enough of it.</summary>
    public IDisposable ShowMeans(int currency, int price, int ticketId, Sprite[] gems)
    {
        ShowPlayable(GachaPayment.CanPay(currency, price, ticketId));
        Icon.SceneObject.SetActive(currency != (int)GACHA_MB_FREE);
        return (MASTER_GACHA_ID)currency switch
        {
            GACHA_MB_NORMAL => Icon.ShowLoaded(null, gems[Usual]),
            GACHA_MB_PAID => Icon.ShowLoaded(null, gems[PaidOnly]),
            GACHA_MB_HEROTICKET or GACHA_MB_CARDTICKET => Icon.ShowLoaded(KyMasterDataTicket.GetRecordById(ticketId)?.Image()),
            _ => Disposable.Empty,
        };
    }

    public void SetEnabled(bool isEnabled)
    {
        Button.Interactable = isEnabled;
        Lock.SetActive(!isEnabled);
        Window.Enabled = Hatching.Enabled = isEnabled;
        if (!isEnabled) ShowPlayable(false);
    }

    private void ShowPlayable(bool isShown) => Array.ForEach(Playable, mark => mark.SetActive(isShown));
}

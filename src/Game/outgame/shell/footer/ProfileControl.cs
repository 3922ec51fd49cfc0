/*
 * Shows and hides the header bar and looks after the saved tracking number. BeforeInit must run
 * before SetVisible, because it finds the tween and puts the saved number on the label. From then
 * on ShowTrackingNumber and HideTrackingNumber only switch the plate around that label, and
 * StartStep brings the bar in before the first screen.
 */
using Main.CacheData;
using Main.Common;

namespace Main;

/// <summary>
/// The header of the home scene: the player's panel, the way to the settings, and the number to quote while a login fails.
/// </summary>
public sealed class ProfileControl : Singleton<ProfileControl>
{
    public SceneObject notificationBar = null!;
    public PlayerInfo playerInfo = null!;
    public Button menuButton = null!;
    public TextLabel txtTrackingNumber = null!;

    private Tweener tweener = null!;
    private bool isVisible;

    private static string SavedNumber => KySave.LoadHomeValue(ESaveId.HomeTrackingNumber, "");
    private SceneObject NumberPlate => txtTrackingNumber.Transform.Parent!.SceneObject;

    public PlayerInfo PlayerInfo() => playerInfo;
    public bool IsVisible() => isVisible;

    public void BeforeInit()
    {
        tweener = notificationBar.GetComponent<Tweener>()!;
        tweener.Enabled = false;
        notificationBar.SetActive(false);
        txtTrackingNumber.Text = SavedNumber;
        NumberPlate.SetActive(false);
    }

    public void SetVisible(bool visible)
    {
        isVisible = visible;
        if (visible)
        {
            // The bar must be active before its tween plays, and its data is read anew at each
            // showing. On hiding only the tween runs; the object is not switched off here.
            notificationBar.SetActive(true);
            playerInfo.UpdateView();
        }
        tweener.Play(visible);
    }

    /// <summary>
    /// An empty number keeps the plate hidden.
    /// </summary>
    public void ShowTrackingNumber() => NumberPlate.SetActive(txtTrackingNumber.Text.Length > 0);

    /// <summary>The player is known now: the next start can show their number.</summary>
    public void HideTrackingNumber()
    {
        NumberPlate.SetActive(false);
        // Writes only when the code differs from the saved one. The label keeps its old text until
        // BeforeInit reads the save again.
        if (ObservableUserData.User is { } user && user.inquiryCode != SavedNumber)
            KySave.SaveHomeValue(ESaveId.HomeTrackingNumber, user.inquiryCode);
    }

    public void ResetTrackingNumber()
    {
        txtTrackingNumber.Text = "";
        // Overwrites an existing entry but creates none just to hold an empty text.
        if (KySave.ExistsHome(ESaveId.HomeTrackingNumber)) KySave.SaveHomeValue(ESaveId.HomeTrackingNumber, "");
    }

    protected override void StartStep()
    {
        menuButton.OnClickUnique(static _ => KyConfigMenueWindow.Open()).BindTo(this);
        MainContentViewManager.Instance.BeforeDisplayAsObservable().Subscribe(_ =>
        {
            if (MainContentViewManager.Instance.CurrentView == null) SetVisible(true);
        }).BindTo(this);
    }
}

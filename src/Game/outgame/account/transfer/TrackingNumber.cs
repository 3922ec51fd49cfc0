/*
 * Shows the player's inquiry code, with buttons to copy it or to open an inquiry, which also
 * closes the window. Where the layout has the information text, the application's version and the
 * end of the metadata hash stand there too.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Windows;

/// <summary>The number by which the support knows the player.</summary>
public sealed class TrackingNumber : BaseWindow<VoidItem>
{
    private const int ShownOfHash = 4;

    public TextLabel txtTrackingNo = null!;
    public Button btnCopy = null!, btnMailTo = null!;
    public TextLabel? txtInformation;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        btnCopy.Click.Add(() => YbUtility.CopyTextToClipboard(txtTrackingNo.Text));
        btnMailTo.Click.Add(() =>
        {
            MainUtility.OpenInquiry();
            Close();
        });
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(VoidItem item)
    {
        txtTrackingNo.Text = ObservableUserData.User!.inquiryCode;
        if (txtInformation == null) return;
        string hash = YbAssetBundleLoaderEx.Instance.MetadataHash is { Length: > 0 } known ? known : "0000";
        // Math.Min keeps the range inside a short hash: "a1b2c3d4" gives "c3d4", while "ab" stays
        // "ab".
        txtInformation.Text = string.Format(
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_TRACKING_NUMBER_WARNING), Application.Version, hash[^Math.Min(hash.Length, ShownOfHash)..]);
    }
}

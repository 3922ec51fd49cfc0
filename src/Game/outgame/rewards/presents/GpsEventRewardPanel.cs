/*
 * Fills the row of a location event from its master record and places the reward's picture by
 * calculation. SetData must run before GetHeight or a press of a button, since these read the
 * record or the sizes that it sets. RewardBoxComponent then takes GetHeight as the height of the
 * row, because banner and text vary.
 */
using Main.Windows;

namespace Main.Sns.RewardBox;

/// <summary>The reward of an event in the present box: its banner, what it is, and the way to claim it at the event's place.</summary>
public sealed class GpsEventRewardPanel : Component
{
    /// <summary>Of the room below the banner, the part that lies above the reward's picture.</summary>
    private const float IconPlace = 0.45f, WidestBanner = 920;

    public RewardBoxView rewardView = null!;
    public ColumnLayout easyLayout = null!;
    public RawImage imgBanner = null!;
    public Button btnBanner = null!, btnReceipt = null!;
    public RewardPicture iconRoot = null!;
    public TextLabel txtDescription = null!;

    private KyMasterDataRewardGpsRecord gpsRewardRecord = null!;
    private structure.RewardBox rewardBoxItem = null!;

    private RectTransform Banner => (RectTransform)imgBanner.Transform;

    /// <param name="item">of an event that is running</param>
    public void SetData(RewardBoxItem item)
    {
        rewardBoxItem = item.rewardBox!;
        gpsRewardRecord = KyMasterDataRewardGps.GetRecordById(rewardBoxItem.gpsId)!;
        // Banner and description come first: SetRewardIcon calls GetHeight, which reads the
        // banner's size and the text's preferred height.
        SetBanner();
        SetDescription();
        SetRewardIcon();
    }

    /// <summary>
    /// Banner, text and button are stacked with two gaps between them. Without a banner its height
    /// is 0, but both gaps still count.
    /// </summary>
    public float GetHeight() => easyLayout.MarginTop + easyLayout.MarginBottom + easyLayout.Spacing.Y * 2
        + Banner.SizeDelta.Y + txtDescription.PreferredHeight + ((RectTransform)btnReceipt.Transform).SizeDelta.Y;

    protected override void StartStep()
    {
        btnBanner.OnClickUniqueAsObservable().Subscribe(_ => OpenPage()).BindTo(this);
        btnReceipt.OnClickUniqueAsObservable().Subscribe(_ => OpenDialog()).BindTo(this);
    }

    private void SetBanner()
    {
        Texture? picture = rewardView.GetBannerImage(gpsRewardRecord.id);
        btnBanner.Interactable = gpsRewardRecord.banner_url != 0;
        imgBanner.Texture = picture;
        imgBanner.Enabled = picture != null;
        // A picture 1200 wide is fitted to 920; one of 600 is fitted to its own width, so small
        // banners are not widened.
        Banner.SizeDelta = picture == null
            ? Vector2.Zero
            : MainUtility.GetPreserveAspect(MathF.Min(picture.Width, WidestBanner), 0, picture.Width, picture.Height);
    }

    private void SetDescription() => txtDescription.Text = KyMasterDataText.GetText(TEXT_GROUP_INDEX.REWARD, gpsRewardRecord.description);

    private void SetRewardIcon()
    {
        iconRoot.SetData(KyMasterDataReward.GetRecordById(gpsRewardRecord.reward_id));
        float above = Banner.SizeDelta.Y + easyLayout.MarginTop;
        float room = GetHeight() - above - easyLayout.MarginBottom;
        var icon = (RectTransform)iconRoot.Transform;
        // With a banner of 200, margins of 10 and a height of 510, above is 210, room is 290 and Y
        // becomes -(210 + 130.5) = -340.5.
        icon.AnchoredPosition = icon.AnchoredPosition with { Y = -(above + room * IconPlace) };
    }

    private void OpenPage() => MainControl.Instance.SimpleHtmlWindow.OpenBannerView(
        MainUtility.ReplaceWebViewURL(TEXT_GROUP_INDEX.REWARD, gpsRewardRecord.banner_url));

    private void OpenDialog() => WindowsManager.Instance.Show<ReceiveGpsRewardDialog, ReceiveGpsRewardDialog.Data>(
        new ReceiveGpsRewardDialog.Data { viewRewardBox = rewardView, rewardBoxItem = rewardBoxItem });
}

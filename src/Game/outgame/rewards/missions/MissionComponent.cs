/*
 * Fills one row of the mission list from a MissionItem: the group's header, texts and progress,
 * reward, banner, and the buttons that fit the mission's type and state. SetData can be called
 * again on the same row, so it first drops the loads of the earlier mission, while the button
 * handlers are attached once in StartStep. A row that is only measured takes the same path but
 * loads no pictures. Taking a reward and changing a mission are left to missionPanel; the
 * invitation and the guild page are started here.
 */
using Main.Common;
using message;
using Network.WebSocket;
using Kind = structure.Mission.Type;

namespace Main.Sns.Mission;

/// <summary>A row of the mission list. The first of a group also shows the group's header.</summary>
public sealed class MissionComponent : CustomListViewItem<MissionItem>
{
    private const float TimeBesideShareButton = -100;
    private static readonly Vector2 s_largestBanner = new(920, 240);

    public MissionPanel missionPanel = null!;
    public MissionHeader[] header = [];

    /// <summary>The parents of the header's icon and of the progress bar are shown and hidden with all that is below them.</summary>
    public Image imgHeader = null!, imgMissionProgress = null!;
    public Image imgTitleColor = null!;
    public TextLabel txtHeaderTitle = null!, txtHeaderMemo = null!;
    public TextLabel txtMissionTitle = null!, txtMissionTime = null!, txtMissionInfo = null!, txtMissionProgress = null!;
    public RewardPicture m_reward = null!;
    public SceneObject imgRewardGet = null!, imgNew = null!, imgRandom = null!;
    public Button btnTake = null!, btnBannerWeb = null!, btnChange = null!, btnToGuildTop = null!;

    /// <summary>Shares an invitation.</summary>
    public Button btnDuvovaVadudarev = null!;
    public RawImage imgBannerWeb = null!;
    public LayoutElement layoutBannerWeb = null!;

    /// <summary>The page that the banner opens.</summary>
    private string URL = "";

    /// <summary>
    /// A row with the copy's name is filled only to find its size, so the pictures of header,
    /// reward and banner aren't loaded for it.
    /// </summary>
    private bool IsMeasuring => Name == DefaultItemCopyName;

    public override void SetData(MissionItem item)
    {
        Item = item;
        // Must come before SetHeader and SetFacts, which add the new loads here. A picture still
        // on its way for the earlier mission could otherwise arrive later and land on this one.
        disposables.Clear();
        structure.Mission mission = item.mission;
        SetHeader(item);
        if (MissionFacts.Of(mission) is { } facts) SetFacts(mission, facts);

        bool offersChanges = (int)(KyMasterDataAll.GetById(vdx_Param_All_ID.MISSION_PARAM)?.param5 ?? 0) != 0;
        imgRandom.SetActive(offersChanges && mission.missionType == Kind.RANDOM);
        imgNew.SetActive(mission.isNew);
        imgRewardGet.SetActive(mission.isCompleted);
        btnTake.SceneObject.SetActive(mission.isCompleted);
        btnToGuildTop.SceneObject.SetActive(mission.missionType == Kind.GUILD && mission.targetId != 0);
        // Comes last because it reads Item and the state of imgRandom, both set above.
        SetRandomMissionChange();
    }

    public void SetRandomMissionChange()
    {
        btnChange.SceneObject.SetActive(imgRandom.ActiveSelf && !Item.mission.isCompleted);
        btnChange.Interactable = missionPanel.canChangeMissionUpdate();
    }

    /// <returns>whether there is a banner</returns>
    public bool SetupBanner(string banner, string url, bool isCalculateSize)
    {
        URL = url;
        imgBannerWeb.SceneObject.SetActive(banner.Length > 0);
        if (banner.Length == 0) return false;
        btnBannerWeb.Interactable = url.Length > 0;
        // Off until ShowBanner has the new picture, so that an earlier mission's banner isn't seen
        // meanwhile.
        imgBannerWeb.Enabled = false;
        if (isCalculateSize) return true;
        disposables.Add(WebTextureCache.Instance.LoadTextureAsObservable(banner, false).Subscribe(ShowBanner, static _ => { }));
        return true;
    }

    public void SetMissionTimePosition(float x)
    {
        var time = (RectTransform)txtMissionTime.Transform;
        time.AnchoredPosition = time.AnchoredPosition with { X = x };
    }

    public void ToGuildTop() => Community.UserGuild.GuildMenuManager.Instance.ShowTop(true, Item.mission.targetId, null);

    public void StartInviteComebackCampaign()
    {
        // While a code is cached, a press shares at once without a request. If the request fails,
        // nothing is cached or shared, and the next press asks again.
        if (InviteComebackCampaign.IsCachedCharacterCode)
        {
            StartDuvovaVadudarevFromInviteComebackCampaign();
            return;
        }
        ObservableSocket.Request(new ReqIssueInviteCharacterCode()).HoldTaps().Subscribe(static answer =>
        {
            InviteComebackCampaign.CachedCharacterCode = answer.characterCode;
            StartDuvovaVadudarevFromInviteComebackCampaign();
        }, static _ => { }).BindTo(this);
    }

    public static void StartDuvovaVadudarevFromInviteComebackCampaign()
    {
        string invitation = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_INVITE_COMEBACK_CAMPAIGN_SOCIAL_MESSAGE);
        ShareSheet.Share(string.Format(invitation, InviteComebackCampaign.BuildSchemeData()));
    }

    protected override void StartStep()
    {
        // Index, Item and URL are read at the press, so the buttons act for the mission that the
        // row shows then.
        btnTake.OnClickUnique(_ => missionPanel.OnTakeReward(Index)).BindTo(this);
        btnChange.OnClickUnique(_ => missionPanel.OnChangeMission(Index)).BindTo(this);
        btnBannerWeb.Click.Add(() => MainControl.Instance.SimpleHtmlWindow.OpenBannerView(URL));
        btnToGuildTop.OnClickUnique(_ => ToGuildTop()).BindTo(this);
        btnDuvovaVadudarev.OnClickUnique(_ => StartInviteComebackCampaign()).BindTo(this);
    }

    private void SetHeader(MissionItem item)
    {
        // Each missionId needs an entry in header, since First throws without one. The color is
        // set on every row of the group, the rest only on its top row.
        MissionHeader group = header.First(entry => entry.type == (int)item.missionId);
        imgTitleColor.Color = group.color;
        imgHeader.Transform.Parent!.SceneObject.SetActive(item.isTop);
        if (!item.isTop) return;
        txtHeaderTitle.Text = group.title;
        txtHeaderMemo.Text = group.memo;
        if (!IsMeasuring) disposables.Add(imgHeader.ShowLoaded(group.txtIconPath));
    }

    private void SetFacts(structure.Mission mission, MissionFacts facts)
    {
        txtMissionTitle.Text = facts.Title;
        txtMissionInfo.Text = facts.Info;
        txtMissionTime.SceneObject.SetActive(facts.End is not null);
        txtMissionTime.Text = facts.End?.Format04() ?? "";
        if (!IsMeasuring) m_reward.SetData(KyMasterDataReward.GetRecordById(facts.RewardId));

        imgMissionProgress.Transform.Parent!.SceneObject.SetActive(!mission.isCompleted && facts.IsShowCount);
        // The lower bound of 1 keeps a goal of 0 from dividing by zero. A total of 3 with a goal
        // of 12 fills 0.25 of the bar.
        imgMissionProgress.FillAmount = mission.total / (float)Math.Max(1, facts.Goal);
        txtMissionProgress.Text = $"{mission.total}/{facts.Goal}";

        bool canShare = facts.IsInvitation && !mission.isCompleted;
        btnDuvovaVadudarev.SceneObject.SetActive(canShare);
        // The time moves 100 to the left while the share button is shown. The 0 is needed as well,
        // because the row may have been moved for an earlier mission.
        SetMissionTimePosition(canShare ? TimeBesideShareButton : 0);
        SetupBanner(facts.Banner.Picture, facts.Banner.Page, IsMeasuring);
    }

    private void ShowBanner(Texture? picture)
    {
        imgBannerWeb.SceneObject.SetActive(picture != null);
        if (picture == null) return;
        imgBannerWeb.Texture = picture;
        imgBannerWeb.Enabled = true;
        // The layout gets its size only now, as the picture's proportions are unknown until it has
        // come.
        Vector2 size = MainUtility.GetPreserveAspect(s_largestBanner.X, s_largestBanner.Y, picture.Width, picture.Height);
        (layoutBannerWeb.PreferredWidth, layoutBannerWeb.PreferredHeight) = (size.X, size.Y);
    }
}

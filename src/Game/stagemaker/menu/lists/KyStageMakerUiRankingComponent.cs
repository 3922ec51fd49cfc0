using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Network.WebSocket;

namespace Vandrix;

/// <summary>A stage in the ranking, in the look of its place. A tap leads to all about it.</summary>
public sealed class KyStageMakerUiRankingComponent : CustomListViewItem<KyStageMakerUiRankingItem>
{
    /// <summary>So many places have a look of their own.</summary>
    private const int HIGHER_RANK_BORDER_NUM = 3;

    /// <summary>For the first place, the second, the third and all others.</summary>
    public RankingObject[] rankingObjects = [];
    public LayoutElement layoutElement = null!;

    public float Height => layoutElement.PreferredHeight;

    public float HeightOf(KyStageMakerUiRankingItem item) => LookOf(item).rectTransform.Rect.Height;

    public override void SetData(KyStageMakerUiRankingItem item)
    {
        bool isOther = Item?.RankingInfo.customStageId != item.RankingInfo.customStageId;
        Item = item;
        RankingObject look = LookOf(item);
        foreach (RankingObject each in rankingObjects) each.sceneObject.SetActive(each == look);
        layoutElement.PreferredHeight = item.Height = HeightOf(item);
        look.txtUserName.Text = item.RankingInfo.userName;
        look.txtStageName.Text = item.RankingInfo.customStageName;
        look.txtPoint.Text = $"{item.RankingInfo.point:N0}";
        if (look.txtRank != null) look.txtRank.Text = item.RankingInfo.rank < 1 ? "-" : $"{item.RankingInfo.rank}";
        if (isOther) look.imgStage.Enabled = false;
        KyStageMakerPublishStageBannerLoader.Instance
            .LoadAndApplyTexture(look.imgStage, item.RankingInfo.customStageId, false, disposables);
    }

    public void OnClickSelectButton()
    {
        KyStageMakerUiRankingItem item = Item;
        ObservableSocket
            .Request(new message.ReqSearchPublishCustomStage { customStageId = item.RankingInfo.customStageId, limit = 1, isForce = true })
            .Subscribe(answer =>
            {
                if (answer.publishCustomStageInfos is [var stage, ..]) Open(stage, item);
                else
                {
                    KyStageMakerUtility.ShowInfomationDialog(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_STAGE_NOT_FOUND);
                    item.onError(true);
                }
            }, error => Explain(error, item, true))
            .BindTo(this);
    }

    protected override void StartStep()
    {
        foreach (RankingObject look in rankingObjects) look.btnSelect.Click.Add(OnClickSelectButton);
    }

    private static void Explain(Exception error, KyStageMakerUiRankingItem item, bool isMissing)
    {
        OutgameDialogManager.Instance.ShowInfomationDialog(error, null);
        item.onError(isMissing);
    }

    private RankingObject LookOf(KyStageMakerUiRankingItem item)
    {
        int place = item.RankingInfo.rank;
        return rankingObjects[place is >= 1 and <= HIGHER_RANK_BORDER_NUM ? place - 1 : HIGHER_RANK_BORDER_NUM];
    }

    private void Open(common.PublishCustomStageInfo stage, KyStageMakerUiRankingItem item) =>
        KyStageMakerUtility.GetUserInfoAsObservable(item.RankingInfo.userId)
            .Subscribe(
                creator => PublishedStageDetails.Show(PublishedStageDetails.Of(stage, creator)),
                error => Explain(error, item, false))
            .BindTo(this);

    /// <summary>The parts of one look.</summary>
    [TemplateRecord]
    public sealed class RankingObject
    {
        public SceneObject sceneObject = null!;
        public RectTransform rectTransform = null!;
        public TextLabel txtUserName = null!, txtStageName = null!, txtPoint = null!;

        /// <summary>None where the look itself tells the place.</summary>
        public TextLabel? txtRank;
        public RawImage imgStage = null!;
        public Button btnSelect = null!;
    }
}

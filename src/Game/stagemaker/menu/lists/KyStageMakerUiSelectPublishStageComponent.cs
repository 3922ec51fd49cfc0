using System.Reactive.Linq;
using Main.Common;
using Network.WebSocket;
using static Vandrix.KyStageMakerUiSelectPublishStageItem.TransitionSource;

namespace Vandrix;

/// <summary>A published stage in a list. A tap leads to all about it.</summary>
public sealed class KyStageMakerUiSelectPublishStageComponent : CustomListViewItem<KyStageMakerUiSelectPublishStageItem>
{
    public LayoutElement m_layout = null!;
    public RawImage m_imgBanner = null!;
    public Button m_btnAddFavorite = null!, m_btnRemoveFavorite = null!, m_btnSelect = null!;
    public TextLabel m_txtStageName = null!, m_txtCreatorName = null!, m_txtGoodPoint = null!;
    public KyStageMakerUiTagList m_tagList = null!;

    /// <summary>The row's height with no line of tags, with one, and so on.</summary>
    public float[] m_tagLinesToHeight = [];

    public float Height => HeightOf(Item);

    /// <summary>The item keeps what was counted.</summary>
    public float HeightOf(KyStageMakerUiSelectPublishStageItem item)
    {
        if (item.TagLineCount < 0) item.TagLineCount = KyStageMakerTagUtility.GetLineCount(item.StageInfo.stageInfo!.tags);
        return m_tagLinesToHeight[Math.Min(item.TagLineCount, m_tagLinesToHeight.Length - 1)];
    }

    public override void SetData(KyStageMakerUiSelectPublishStageItem item)
    {
        bool isOther = Item?.StageId != item.StageId;
        Item = item;
        common.StageMakerStageInfo stage = item.StageInfo.stageInfo!;
        m_txtStageName.Text = stage.stageName;
        m_txtCreatorName.Text = stage.createUserName;
        m_txtGoodPoint.Text = item.GoodPointText;
        if (isOther) m_imgBanner.Enabled = false;
        KyStageMakerPublishStageBannerLoader.Instance.LoadAndApplyTexture(m_imgBanner, item.StageId, false, disposables);
        m_tagList.SetData([.. stage.tags], null);
        m_layout.PreferredHeight = Height;
        changeFavoriteState(item.IsSaved, item.IsFavorite);
    }

    protected override void StartStep()
    {
        m_btnAddFavorite.OnClickUniqueAsObservable().Subscribe(_ => RequestFavorite(true)).BindTo(this);
        m_btnRemoveFavorite.OnClickUniqueAsObservable().Subscribe(_ => RequestFavorite(false)).BindTo(this);
        m_btnSelect.OnClickUniqueAsObservable().Subscribe(_ => ShowDetail(Item)).BindTo(this);
    }

    /// <param name="isVisible">the mark can be set: the player keeps the stage</param>
    private void changeFavoriteState(bool isVisible, bool isFavorite)
    {
        Item.IsFavorite = isFavorite;
        m_btnAddFavorite.SceneObject.SetActive(isVisible && !isFavorite);
        m_btnRemoveFavorite.SceneObject.SetActive(isVisible && isFavorite);
    }

    private void RequestFavorite(bool isFavorite)
    {
        KyStageMakerUiSelectPublishStageItem item = Item;
        var request = new message.ReqFavoriteCustomStage { customStageId = item.StageId, isFavorite = isFavorite };
        ObservableSocket.Request(request).HoldTaps().Subscribe(_ =>
        {
            item.IsFavorite = isFavorite;
            KyStageMakerSavedStageListCache.ChangeFavorite(item.StageId, isFavorite);
            if (Item == item) changeFavoriteState(item.IsSaved, isFavorite);
        }, static _ => { }).BindTo(this);
    }

    private void ShowDetail(KyStageMakerUiSelectPublishStageItem item) =>
        KyStageMakerUtility.GetUserInfoAsObservable(item.StageInfo.stageInfo!.createUserId)
            .Subscribe(
                creator => KyStageMakerViewManager.Instance.ShowStageDetail(true, ModeOf(item), DetailOf(item, creator)),
                static _ => { })
            .BindTo(this);

    private static KyStageMakerUiStageDetailView.Mode ModeOf(KyStageMakerUiSelectPublishStageItem item)
    {
        if (item.TransitionSrc == DeletePublishedStageList) return KyStageMakerUiStageDetailView.Mode.DeletePublishedStage;
        return item.IsOwnStage ? KyStageMakerUiStageDetailView.Mode.PublishedStage : KyStageMakerUiStageDetailView.Mode.OtherPlayerStage;
    }

    /// <summary>The stage's changes go to its item: the row may show another one by then.</summary>
    private static KyStageMakerUiStageDetailView.StageDetailInfo DetailOf(
        KyStageMakerUiSelectPublishStageItem item, structure.User creator) => new()
        {
            ClientStageInfo = item.StageInfo,
            StageId = item.StageId,
            IsSaved = item.IsSaved,
            IsFavorite = item.IsFavorite,
            IsDeleted = item.IsDeleted,
            Recent = !item.IsOwnStage && item.TransitionSrc != SavedStageList,
            GoodPoint = item.GoodPoint,
            CreateUserIconNo = creator.iconNo,
            CreateUserRank = creator.battleRank,
            CreateUserOfficial = creator.official,
            OnChangeSave = isSaved => item.IsSaved = isSaved,
            OnChangeFavorite = (_, isFavorite) => item.IsFavorite = isFavorite,
            OnChangeTag = () =>
            {
                if (item.ParentList != null) item.ParentList.onChangeTag(item);
            },
        };
}

using System.Reactive.Disposables;
using Main.CacheData;
using Main.Common;
using structure;

namespace Main.Sns.Highlight;

/// <summary>Shows a notice with its picture, or what a friend has done.</summary>
public sealed class SNSInfoComponent : FixedListPanelComponent<SNSInfoItem>
{
    /// <summary>A row counts as seen this far before it comes into view.</summary>
    private const float SeenMargin = 10;

    public TextLabel m_TextName = null!, m_TextComment = null!;
    public Image m_ImageBackground = null!, m_ImageAccountIcon = null!;
    public RawImage m_ImageBannerWeb = null!;
    public Button m_ButtonBannerWeb = null!;
    public LayoutElement m_LayoutBannerWeb = null!;
    public FriendCardInformation m_FriendCardInfomation = new();
    public FriendBattleRankInformation m_FriendBattleRankInfomation = new();
    public SceneObject m_NewMark = null!;
    public HighlightTabList m_tab = null!;

    public override void SetData(SNSInfoItem item)
    {
        Item = item;
        KyMasterDataInfomationRecord notice = item.data!;
        m_TextName.Text = item.auther;
        m_TextComment.Text = item.message;
        m_ImageBackground.Color = Tint(notice.color);
        m_NewMark.SetActive(item.isNew);
        AddDisposable(m_ImageAccountIcon.ShowLoaded(item.accountImagePath));

        string picture = notice.WebImagePath;
        m_LayoutBannerWeb.SceneObject.SetActive(picture.Length > 0);
        AddDisposable(m_ImageBannerWeb.ShowFromWeb(picture, m_LayoutBannerWeb));
        m_ButtonBannerWeb.Interactable = NewsLink.IsPage(notice.LinkType)
            ? notice.URL.Length > 0
            : picture.Length > 0 && notice.LinkType != MASTER_INFOMATION_ID.LINK_NONE;

        AddDisposable(m_FriendCardInfomation.SetData(item.friendInformation));
        AddDisposable(m_FriendBattleRankInfomation.SetData(item.friendInformation));
    }

    /// <summary>The row keeps its flag until it is filled again.</summary>
    /// <param name="lowerEdge">of the view, from the top of the list</param>
    public void MarkReadIfSeen(float lowerEdge)
    {
        if (lowerEdge + ((RectTransform)Transform).AnchoredPosition.Y < -SeenMargin) return;
        Item.isNew = false;
        m_tab.UpdateNewMark(UnreadNews.MarkRead(Item.data!.id));
    }

    protected override void StartStep() =>
        m_ButtonBannerWeb.Click.Add(() => NewsLink.Follow(Item.data!.LinkType, Item.data.URL, Item.data.url_link));

    /// <summary>The parts of a colour that the server has sent run from 0 to 255.</summary>
    private static Color Tint(Color c) => c.A > 1 ? new Color(c.R / 255, c.G / 255, c.B / 255, c.A / 255) : c;

    /// <summary>The card that a friend has got, or has made stronger.</summary>
    [TemplateRecord]
    public sealed class FriendCardInformation
    {
        public SceneObject m_Root = null!;
        public Image m_Image = null!, m_ImageRarity = null!;
        public TextLabel m_Name = null!, m_Level = null!, m_SkillName = null!;

        public IDisposable SetData(FriendInformation? info)
        {
            KyMasterDataCardRecord? card =
                info?.type is FriendInformation.Type.CardGet or FriendInformation.Type.CardReinforce ? info.Card() : null;
            m_Root.SetActive(card is not null);
            if (card is null) return Disposable.Empty;
            m_Name.Text = card.Name();
            m_Level.Text = $"{info!.cardLevel}";
            m_SkillName.Text = KyMasterDataCardSkill.Instance.GetRecordById(card.skill_id)?.Name() ?? "";
            return new CompositeDisposable(m_Image.ShowLoaded(card.DeckImage()), m_ImageRarity.ShowLoaded(card.ImageRarity()));
        }
    }

    /// <summary>A friend's former rank and the new one.</summary>
    [TemplateRecord]
    public sealed class FriendBattleRankInformation
    {
        public SceneObject m_Root = null!;
        public Image m_RankBefore = null!, m_RankAfter = null!;

        public IDisposable SetData(FriendInformation? info)
        {
            m_Root.SetActive(info?.type == FriendInformation.Type.BattleRankUp);
            if (!m_Root.ActiveSelf) return Disposable.Empty;
            return new CompositeDisposable(
                m_RankBefore.ShowLoaded(info!.battleRankBefore.RankPath()), m_RankAfter.ShowLoaded(info.battleRankAfter.RankPath()));
        }
    }
}

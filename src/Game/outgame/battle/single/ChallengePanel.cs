/*
 * Draws one cell of the board, either a challenge or the reward at the end of a line. SetData
 * activates one of three bodies, gives the layout that body's size and fills in the reward or the
 * challenge. A tap writes the challenge number to the shared arguments before it raises Chosen, so
 * a listener can already read it there.
 */
using Main.Common;
using structure;

namespace Main.Battle.Single;

/// <summary>A cell of a board. The sixteen challenges are windows onto one picture of the hero.</summary>
public sealed class ChallengePanel : FixedListPanelComponent<ChallengePanelItem>
{
    public RectTransform m_challenge = null!, m_rightEnd = null!, m_bottomEnd = null!;
    public LayoutElement m_layout = null!;
    public Button m_select = null!;
    public TextLabel m_number = null!;
    public Image m_hero = null!;
    public SceneObject m_bingo = null!, m_flash = null!, m_lock = null!, m_clear = null!;

    /// <summary>Where the hero's picture lies in the first cell.</summary>
    public Vector2 m_upperLeft;

    /// <summary>The challenge stands in the screens' arguments.</summary>
    public UiEvent Chosen = new();

    public override void SetData(ChallengePanelItem item)
    {
        Item = item;
        RectTransform shown = item.rightEnd ? m_rightEnd : item.bottomEnd ? m_bottomEnd : m_challenge;
        foreach (RectTransform part in new[] { m_challenge, m_rightEnd, m_bottomEnd }) part.SceneObject.SetActive(part == shown);
        (m_layout.PreferredWidth, m_layout.PreferredHeight) = (shown.SizeDelta.X, shown.SizeDelta.Y);
        if (item.IsChallenge)
        {
            ShowChallenge(item);
            return;
        }
        shown.GetComponent<RewardUiSetter>()!.SetDataNum(item.rewardId);
        // A reward whose line is complete is dimmed.
        shown.GetComponent<CanvasGroup>()!.Alpha = item.state == SingleChallenge.State.COMPLETE ? 0.35f : 1;
    }

    protected override void StartStep() => m_select.OnClickUnique(_ =>
    {
        MainViewArgs.Instance.SingleChallengeNo = Item.challengeNo;
        Chosen.Raise();
    }).BindTo(this);

    private void ShowChallenge(ChallengePanelItem item)
    {
        // Numbers count from 0 but are shown from 1, so challenge 4 reads "//05".
        m_number.Text = $"//{item.challengeNo + 1:00}";
        m_bingo.SetActive(item.exeAnimBingo);
        m_flash.SetActive(item.exeAnimFlash);
        m_lock.SetActive(item.isLock);
        m_select.Interactable = !item.isLock;
        m_clear.SetActive(item.state == SingleChallenge.State.COMPLETE);
        (int row, int column) = Math.DivRem(item.challengeNo, Board.Side);
        Vector2 size = m_challenge.SizeDelta;
        // The picture moves against the cell's place on the board. Challenge 6 lies in row 1,
        // column 2, so the picture shifts two cell widths to the left and one height up, and this
        // cell shows its own piece.
        m_hero.RectTransform.AnchoredPosition = new Vector2(-(m_upperLeft.X + size.X * column), m_upperLeft.Y + size.Y * row);
        if (KyMasterDataHero.GetById(item.challengeHeroId) is not { } hero) return;
        disposables.Add(YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(hero.UiManMenu(), true)
            .Subscribe(sprite => m_hero.Sprite = sprite));
    }
}

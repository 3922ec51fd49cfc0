/*
 * Shows one battle of the log as a row. SetData sets the row's height and both scores, then shows
 * either the draw or the winners in their team's colour. BodyOf picks the part that decides the
 * height, both for HeightOf, which the list asks beforehand, and for SetData, so the reserved and
 * the drawn height follow the same rule.
 */
using Main.Common;

namespace Main.Competition;

/// <summary>One battle's lands, and who has won it.</summary>
public sealed class CompeBattleLogComponent : CustomListViewItem<CompeBattleLogItem>
{
    public RectTransform m_itemRectTrans = null!;
    public LayoutGroup m_rootLayout = null!;
    public Image m_imgScoreBlue = null!, m_imgScoreRed = null!;
    public SceneObject m_goWinTeam = null!;

    /// <summary>As high as a row with winners.</summary>
    public RectTransform m_rectWinTeam = null!;

    /// <summary>One for each place in a team; the place is the picture's parent.</summary>
    public List<Image> m_imgHeroList = [];
    /// <summary>
    /// Read with the same index as m_imgHeroList, so each place that gets a winner needs a label
    /// here.
    /// </summary>
    public List<TextLabel> m_txtPlayerNameList = [];

    /// <summary>Get the winning team's colour.</summary>
    public Image[] m_imgBase = [];
    public Color m_colBlueTeam, m_colRedTeam;
    public SceneObject m_goDraw = null!;

    /// <summary>As high as a row without.</summary>
    public RectTransform m_rectDraw = null!;

    /// <summary>
    /// The height of this row as it stands now, whereas HeightOf reckons it for an item not yet
    /// shown. Margins of 5 and 5 around a body of 120 give 130 in both.
    /// </summary>
    public float Height => m_rootLayout.MarginTop + m_itemRectTrans.Rect.Height + m_rootLayout.MarginBottom;

    /// <summary>Only the list's template is asked: rows take the heights of their items.</summary>
    public float HeightOf(CompeBattleLogItem item) =>
        m_rootLayout.MarginTop + BodyOf(item).SizeDelta.Y + m_rootLayout.MarginBottom;

    public override void SetData(CompeBattleLogItem item)
    {
        Item = item;
        m_itemRectTrans.SizeDelta = m_itemRectTrans.SizeDelta with { Y = BodyOf(item).SizeDelta.Y };
        ShowScore(m_imgScoreBlue, item.ScoreBlue);
        ShowScore(m_imgScoreRed, item.ScoreRed);
        m_goWinTeam.SetActive(!item.IsDraw);
        m_goDraw.SetActive(item.IsDraw);
        // A draw has nobody to show; the winners' part is hidden and keeps its former content.
        if (item.IsDraw) return;
        Color winner = item.ScoreBlue > item.ScoreRed ? m_colBlueTeam : m_colRedTeam;
        foreach (Image part in m_imgBase) part.Color = winner;
        ShowWinners(item);
    }

    private RectTransform BodyOf(CompeBattleLogItem item) => item.IsDraw ? m_rectDraw : m_rectWinTeam;

    private void ShowScore(Image image, int score)
    {
        // Off while the sprite is loading, as the row may still hold another battle's number.
        image.Enabled = false;
        disposables.Add(CompeResourceCache.Instance.GetSpriteAsObservable(KyMasterDataUtility.GetNumPath(score)).Subscribe(image.Show));
    }

    private void ShowWinners(CompeBattleLogItem item)
    {
        for (int place = 0; place < m_imgHeroList.Count; place++)
        {
            Image hero = m_imgHeroList[place];
            // With three places and two winners, places 0 and 1 are filled and place 2 is hidden
            // together with its parent.
            bool isTaken = place < item.WinMemberList.Count;
            hero.Transform.Parent!.SceneObject.SetActive(isTaken);
            if (!isTaken) continue;
            common.CompeBattleLog.WinMember winner = item.WinMemberList[place];
            m_txtPlayerNameList[place].Text = winner.name.ApplyNgword();
            hero.Enabled = false;
            // Without a master record for the hero the picture stays off, but the winner's name is
            // still shown.
            if (KyMasterDataHero.GetById(winner.mainHeroId) is { } record)
                disposables.Add(
                    CompeResourceCache.Instance.GetSpriteAsObservable(record.UiGameDeck(winner.variationNo)).Subscribe(hero.Show));
        }
    }
}

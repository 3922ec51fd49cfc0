/*
 * Shows one page object of a list at a time and steps through them in a circle. CreationStep shows
 * the first page, and StartStep writes the texts and attaches the optional button. The static
 * ViewPageNext and ViewPagePrev go through Turn, which does nothing without a board or pages. Only
 * ShowPage sets m_currentPageIndex, so the index and the visible page stay together.
 */
using System.Globalization;

namespace Vandrix;

/// <summary>Pages on which developers check a hero's parameters.</summary>
public sealed class KyGuiParamCheckBoard : Singleton<KyGuiParamCheckBoard>
{
    private static readonly string[] s_parameters =
    [
        "life", "gt-Life", "defence", "gt-Defence", "attack", "gt-Attack", "attackSpeedRatio", "gt-AttackSpeedRatio",
        "attackRangeRatio", "gt-AttackRangeRatio", "push", "gt-Push", "speedRatio", "gt-SpeedRatio",
    ];

    public SceneObject[] m_goPageList = [];
    public TextLabel m_txtHeroParamVarName = null!, m_txtHeroParamMinMax = null!, m_txtHeroLevel = null!;
    public TextLabel m_txtHeroParamLevel = null!, m_txtLevelUpDownLevel = null!;
    public Button m_btnLevelUp = null!, m_btnLevelDown = null!;
    public Button? m_btnNextPage;

    private int m_currentPageIndex, m_heroLevel = 1;

    public static void ViewPageNext() => Turn(1);
    public static void ViewPagePrev() => Turn(-1);

    protected override void CreationStep()
    {
        base.CreationStep();
        ShowPage(0);
    }

    protected override void StartStep()
    {
        m_txtHeroParamVarName.Text = string.Concat(s_parameters.Select(static name => $"{name} :: \n"));
        m_txtHeroLevel.Text = $"Level {m_heroLevel}";
        m_txtLevelUpDownLevel.Text = m_heroLevel.ToString(CultureInfo.InvariantCulture);
        if (m_btnNextPage != null) m_btnNextPage.Click.Add(ViewPageNext);
    }

    private static void Turn(int step)
    {
        if (!IsValid || Instance.m_goPageList.Length == 0) return;
        int count = Instance.m_goPageList.Length;
        // A remainder in C# keeps the sign, so the count is added first: from page 0 of 4, a step
        // of -1 gives 3 % 4 = 3.
        Instance.ShowPage((Instance.m_currentPageIndex + step + count) % count);
    }

    private void ShowPage(int index)
    {
        // With an empty list the call from CreationStep ends here.
        if (index >= m_goPageList.Length) return;
        for (int i = 0; i < m_goPageList.Length; i++) m_goPageList[i].SetActive(i == index);
        m_currentPageIndex = index;
    }
}

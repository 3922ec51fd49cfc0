/*
 * Plays the show for what Report has found newly cleared. Celebrate blocks input and runs
 * PlayShow, which marks the cells of full lines, then the new cells, then the lights and the
 * title, waiting a time from animTime after each. EndShow then rebuilds the board and shows the
 * rewards. The three lists that Report filled are read throughout and emptied only at the very
 * end.
 */
using System.Collections;
using System.Reactive.Linq;
using Main.Common;
using Main.Util;
using Main.Windows;

namespace Main.Battle.Single;

// The show for newly cleared cells and full lines.
public sealed partial class SingleBattleView
{
    private const string Templates = "Home/UI/Battle/", TitlePicture = "Main/MenuBattleRoot/ui_Main_MenuBattleRoot_Challenge_BINGO_text0";
    private const float CellSize = 220;

    /// <summary>Seconds for full lines' cells, for new cells, for the lights, and for the title.</summary>
    public float[] animTime = [];

    /// <summary>The lights and the title lie below it; its upper left corner is one cell left of the board's.</summary>
    public Transform m_lights = null!;

    private SceneObject? m_horizontalLight, m_verticalLight, m_bingoTitle;

    private IEnumerable<ChallengePanelItem> Challenges => panel.DataSource.Where(static cell => cell.IsChallenge);

    /// <summary>
    /// The move gets the light's present position, so a caller can change one axis and keep the
    /// other.
    /// </summary>
    private static void ShowAt(SceneObject? light, Func<Vector2, Vector2> move)
    {
        if (light == null) return;
        var place = (RectTransform)light.Transform;
        place.AnchoredPosition = move(place.AnchoredPosition);
        light.SetActive(true);
    }

    private void Celebrate()
    {
        // The manager is held in a local because the clean-up below may run when this view is
        // being destroyed, and it is checked again there for the same reason.
        MainContentViewManager screens = Manager;
        screens.SetBlocking(true);
        // EndShow runs on the routine's value, before the Finally action, so lineNoFlash still
        // holds the lines to reward. Finally also runs after an error or disposal, so input does
        // not stay blocked.
        Streams.FromRoutine(PlayShow).Finally(() =>
        {
            if (screens != null) screens.SetBlocking(false);
            challengeNoBingo.Clear();
            challengeNoFlash.Clear();
            lineNoFlash.Clear();
        }).Subscribe(_ => EndShow(), Log.Exception).BindTo(this);
    }

    private IEnumerator PlayShow()
    {
        bool isBingo = lineNoFlash.Count > 0;
        foreach (ChallengePanelItem cell in Challenges) cell.exeAnimBingo = challengeNoBingo.Contains(cell.challengeNo);
        panel.UpdateItems();
        yield return new WaitSeconds(animTime[0]);

        foreach (ChallengePanelItem cell in Challenges)
        {
            cell.exeAnimBingo = false;
            cell.exeAnimFlash = challengeNoFlash.Contains(cell.challengeNo);
            // These cells were built while still in state CLEAR, so the state is set here to make
            // the cleared mark appear together with the flash.
            if (cell.exeAnimFlash) cell.state = structure.SingleChallenge.State.COMPLETE;
        }
        panel.UpdateItems();
        HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_LEVELUP00);
        // The copies are made at the first full line and used again in later shows.
        if (isBingo && m_bingoTitle == null) LoadLights();
        yield return new WaitSeconds(animTime[1]);
        // Without a full line the show ends here, so only the first two times are needed.
        if (!isBingo) yield break;

        foreach (int line in lineNoFlash)
        {
            if (line < Board.Side) ShowAt(m_horizontalLight, place => place with { Y = line * -CellSize });
            else ShowAt(m_verticalLight, place => place with { X = (line - Board.Side) * CellSize + CellSize });
        }
        yield return new WaitSeconds(animTime[2]);

        if (m_bingoTitle != null) m_bingoTitle.SetActive(true);
        HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_REWARD00);
        yield return new WaitSeconds(animTime[3]);
    }

    private void EndShow()
    {
        HideLights();
        // Rebuilding from the cached states unlocks cells that have just opened and dims rewards
        // of lines now complete.
        SetData(singleHeroId);
        List<int> rewards = [.. lineNoFlash.Select(RewardOf).OfType<int>()];
        if (rewards.Count > 0)
            WindowsManager.Instance.Show<SimpleRewardGet, SimpleRewardGet.Item>(SimpleRewardGet.Item.Create(rewards, groupBy: false));
    }

    /// <summary>The show goes on without what cannot be had.</summary>
    private void LoadLights()
    {
        m_horizontalLight = Make("HorizontalLight");
        m_verticalLight = Make("VerticalLight");
        m_bingoTitle = Make("BingoTitle");
        if (m_bingoTitle == null) return;
        foreach ((string child, int picture) in new[] { ("Title00", 0), ("Title01", 1), ("Title02", 0) })
            m_bingoTitle.Transform.Find(child)!.GetComponent<Image>()!.ShowLoaded(TitlePicture + picture).BindTo(this);
    }

    private SceneObject? Make(string name)
    {
        SceneObject? template = Resources.Load<SceneObject>(Templates + name);
        if (template == null) return null;
        SceneObject made = Copy(template, m_lights);
        made.SetActive(false);
        return made;
    }

    private void HideLights()
    {
        // BeforeDisplay calls this before anything may have been made, so each light can be null.
        foreach (SceneObject? light in new[] { m_horizontalLight, m_verticalLight, m_bingoTitle })
            if (light != null) light.SetActive(false);
    }
}

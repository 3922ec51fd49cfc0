using System.Collections;

namespace Vandrix;

/// <summary>A lesson before the first match, in which the player is alone or with a dummy, and can do one thing at a time.</summary>
public abstract class BasicLesson : KyBattleTutorialBase
{
    /// <summary>How a progress bar writes its number: cut off, or rounded and empty at 0.</summary>
    protected const string WholeFormat = "{0}", RoundedFormat = "{0:#}";
    private const int Full = 100;

    [TemplateField(Required = true)] public Transform m_transPlayerPosition = null!;

    private KyTutorialGuide? m_guideCacheStick;
    private AlphaTween? m_uiTweener;

    /// <summary>The ring on the stick, which is hidden while the player drags.</summary>
    public KyTutorialGuide GuideCacheStick { set => m_guideCacheStick = value; }

    /// <summary>Lets a picture of the battle's interface blink, until <see cref="StopPulse"/> or the lesson's end.</summary>
    public void Pulse(Image? image, Ease ease)
    {
        if (image == null) return;
        m_uiTweener = AlphaTween.Begin(image.SceneObject, image.Color.A, 0, duration: 0.5f);
        m_uiTweener.Style = LoopStyle.PingPong;
        m_uiTweener.Ease = ease;
    }

    public void StopPulse()
    {
        if (m_uiTweener == null) return;
        m_uiTweener.Enabled = false;
        m_uiTweener.Value = m_uiTweener.From;
        Destroy(m_uiTweener);
    }

    protected static void LockDown(bool hasLand)
    {
        KyBattleController.DisableStickInput();
        if (hasLand)
        {
            KyBattleController.ShowAllStageLand();
            KyBattleController.ChangeStageLands(PracticeLands);
        }
        else
        {
            KyBattleController.HideAllStageLand();
        }
        BlockDeck(special: true, equip: true, cards: true);
        KyBattleGuiStageLandNameManager.SetIsVisible(false);
        if (hasLand) ShowLandCounts();
        KyBattlePlayerManager.SetIsEnableSpecial(false);
        KyBattleGuiTutorialSkipButton.SetIsEnable(true);

        // Auto-play knows nothing of the lesson: it would even knock out the enemy that has to capture the land.
        KyBattlePlayerManager.SetIsEnableBattleHeroAiMyself(false);
        KyBattleGuiAiButton.SetIsVisible(false);
    }

    protected static void AllowWalkingOnly()
    {
        KyBattleController.EnableStickInput();
        KyBattleController.DisableDashInput();
    }

    /// <summary>The triggers have to hear first that the hero has left where it stood.</summary>
    protected static IEnumerator ResetLands()
    {
        yield return new WaitFixedStep();
        yield return new WaitFixedStep();
        foreach (KyStageLand land in Lands) land.ResetCaptureLand();
        ShowLandPlates();
    }

    protected static void Begin(KyTutorialProgressBar bar, string format)
    {
        bar.SetMaxParam("100");
        bar.SetParamFormat(format);
        bar.SetParam(0, 0);
    }

    protected static void ShowWhole(KyTutorialProgressBar bar, float ratio) => bar.SetParam(ratio, (int)(ratio * Full));

    protected static void ShowRounded(KyTutorialProgressBar bar, float ratio) => bar.SetParam(ratio, Math.Clamp(ratio * Full, 0, Full));

    protected static float GapToNearestKey()
    {
        float nearest = float.MaxValue;
        foreach (KyStageLand land in Lands)
        {
            if (land.m_captureArea == null) continue;
            float distance = Vector3.Distance(Player.Transform.Position, land.m_captureArea.Transform.Position);
            nearest = MathF.Min(nearest, distance - Player.Hero.Radius - land.m_captureArea.Radius);
        }
        return nearest;
    }

    protected void ShowStickGuide(bool isShown)
    {
        if (m_guideCacheStick != null) m_guideCacheStick.SetIsShowGuide(isShown && Input.Device == InputDevice.Touch);
    }

    /// <summary>Until the hero has come that far, in whatever way.</summary>
    protected IEnumerator Cover(float distance, KyTutorialProgressBar bar)
    {
        Begin(bar, WholeFormat);
        for (float covered = 0; covered < distance;)
        {
            Vector3 before = Player.Transform.Position;
            yield return null;
            covered += Vector3.Distance(before, Player.Transform.Position);
            ShowWhole(bar, covered / distance);
            ShowStickGuide(!KyBattleController.IsInputStick());
        }
        ShowWhole(bar, 1);
    }

    /// <summary>Until the task is done, the bar shows how much of the largest gap so far has been closed.</summary>
    protected IEnumerator Approach(Func<float> gap, Func<bool> isDone, KyTutorialProgressBar bar)
    {
        Begin(bar, RoundedFormat);
        float largest = MathF.Max(gap(), float.Epsilon);
        while (!isDone())
        {
            yield return null;
            float now = MathF.Max(0, gap());
            largest = MathF.Max(largest, now);
            ShowRounded(bar, 1 - now / largest);
            ShowStickGuide(!KyBattleController.IsInputStick());
        }
        ShowRounded(bar, 1);
    }

    protected override void DestructionStep()
    {
        base.DestructionStep();
        StopPulse();
        KyBattleGuiAiButton.SetIsVisible(true);
        KyBattleGuiStageLandNameManager.ClearAllLandNames();
    }
}

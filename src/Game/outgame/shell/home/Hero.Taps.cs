/*
 * Answers taps on the hero. TouchCount counts them for two of the heroes and raises a flag at each
 * round number; TouchHero looks at the state of the first animator and, in the idle or habit
 * state, has DrawPattern choose a reaction, using up such a flag, and React start it. The effects
 * at tapped places live in a ring of slots, which BD00TouchEffectUpdate empties when their
 * reaction is over; HeroManager calls it in each of its frame steps. Which hero it is comes from
 * loadedHeroId, set at the end of a load.
 */
using Main.CacheData;
using static Vandrix.MASTER_HERO_ID;

namespace Main.World;

// A tap in the idle pose plays one of five reactions. Some heroes have more of them, or something that goes with one.
public sealed partial class Hero
{
    /// <summary>
    /// MIN and MAX bound the random draw, both included. The 100 and the 50 do double duty: as the
    /// step of the count, and as the pattern number that the animators receive.
    /// </summary>
    public const int TOUCH_PATTERN_MIN = 1, TOUCH_PATTERN_MAX = 5, TOUCH_PATTERN_100_TOUCH = 100, TOUCH_PATTERN_50_TOUCH = 50;
    private const int EffectPattern = 3, GuestPattern = 5, RarePattern = 6, OptionPattern = 7;
    private const string IdleState = "Idle00", HabitState = "Habit", EffectState = "Reaction03";
    private static readonly string[] s_specialStates = ["Reaction06", "Reaction07", "Reaction08"];

    /// <summary>Switched in the config menu, for the one hero that has such an option. It holds for one touch.</summary>
    public bool menuContentSpecificHeroOption;

    private readonly Random rnd = new();
    /// <summary>
    /// A ring: the sixteenth tap takes the effect in slot 0 again and moves it, so no more than
    /// fifteen exist at once.
    /// </summary>
    private readonly SceneObject?[] bd00TouchEffects = new SceneObject?[15];
    /// <summary>
    /// An index of -1 means that no effect has been played; the next one then lands in slot 0.
    /// </summary>
    private int playBD00TouchEffectIndex = -1, counter;
    /// <summary>
    /// The two motion flags stay up until DrawPattern uses them.
    /// </summary>
    private bool isFirstPlayBD00TouchEffect, touch100motion, touch50motion;

    private MASTER_HERO_ID Id => (MASTER_HERO_ID)loadedHeroId;

    public void TouchCount()
    {
        counter++;
        // With |= the flag outlasts taps that get no reaction: if tap 200 falls into a running
        // one, the next reaction that is drawn is the special one.
        touch100motion |= Id == DN00 && counter % TOUCH_PATTERN_100_TOUCH == 0;
        touch50motion |= Id == TB00 && counter % TOUCH_PATTERN_50_TOUCH == 0;
    }

    public void TouchHero(PointerEvent? touch)
    {
        // In other states a tap does nothing, except for the two heroes below, whose running
        // reaction takes further taps.
        if (IsIn(IdleState) || IsIn(HabitState)) React(DrawPattern(), touch);
        else if (Id == BD00 && IsIn(EffectState)) PlayTouchEffect(touch);
        else if (Id == BM00 && IsIn("Reaction07")) SetAnimatorTrigger("TrgPlayReaction08");
    }

    public void SetGuestAppear() => ForAll(guestAnims, static guest => guest.SetTrigger("TrgGuestAppear"));
    public bool IsBM00SpecialTapAnimation() => Id == BM00 && IsAnimatorAnyStateNames(0, s_specialStates, 0);

    /// <summary>The effects at the tapped places last as long as their reaction.</summary>
    public void BD00TouchEffectUpdate()
    {
        if (Id != BD00 || playBD00TouchEffectIndex < 0 || heroAnims.Count == 0) return;
        // After the trigger the animator can still be in Idle00. Without this flag the effect
        // would be destroyed then, because Reaction03 has not begun.
        if (isFirstPlayBD00TouchEffect) isFirstPlayBD00TouchEffect = IsIn(IdleState);
        else if (!IsIn(EffectState)) DestroyAllBD00TouchEffects();
    }

    public void DestroyAllBD00TouchEffects()
    {
        foreach (SceneObject? effect in bd00TouchEffects)
            if (effect != null) EngineObject.Destroy(effect);
        Array.Clear(bd00TouchEffects);
        // Also makes BD00TouchEffectUpdate return early until the next effect.
        playBD00TouchEffectIndex = -1;
    }

    private bool IsIn(string state) => IsAnimatorStateName(0, state, 0);

    private void ListenForTaps(SceneObject root, int heroId)
    {
        var taps = root.GetComponent<HeroEventHandler>();
        if (taps == null) throw new InvalidOperationException($"{root.Name} has no {nameof(HeroEventHandler)}.");
        // Tests the parameter and not Id, which still names the hero before while Build runs.
        // Counting uses the first handler, which also hears taps in quick succession.
        if ((MASTER_HERO_ID)heroId is TB00 or DN00) taps.AddClickFirstHandler(TouchCount);
        taps.AddClickHandler(TouchHero);
    }

    /// <summary>
    /// Later lines overrule earlier ones: a rate beats the plain draw, a counted touch beats both,
    /// and the menu option beats them all.
    /// </summary>
    private int DrawPattern()
    {
        // Next leaves out its upper bound, hence the + 1: Next(1, 6) gives 1 to 5, and Next(1, 7)
        // for the three heroes with a sixth pattern gives 1 to 6.
        int pattern = rnd.Next(TOUCH_PATTERN_MIN, (Id is FN00 or BG00 or RA00 ? RarePattern : TOUCH_PATTERN_MAX) + 1);
        if (Id == BM00 && Happens(vdx_Param_All_ID.BM00_REACTION6_RATE)) pattern = RarePattern;
        if (Id == TM00 && Happens(vdx_Param_All_ID.VIRUZA_REACTION_RATE)) pattern = RarePattern;
        if (touch100motion) (pattern, touch100motion) = (TOUCH_PATTERN_100_TOUCH, false);
        if (touch50motion) (pattern, touch50motion) = (TOUCH_PATTERN_50_TOUCH, false);
        if (Id == TB00 && menuContentSpecificHeroOption) (pattern, menuContentSpecificHeroOption) = (OptionPattern, false);
        return pattern;
    }

    /// <summary>
    /// param1 is a chance from 0 to 1. NextDouble stays below 1, so 1 always happens, and 0.25
    /// about one time in four. A missing row means no.
    /// </summary>
    private bool Happens(string rate) => KyMasterDataAll.GetById(rate) is { } row && row.param1 >= rnd.NextDouble();

    private void React(int pattern, PointerEvent? touch)
    {
        // Must be the touch trigger: any other would send away the guests whom a case below may
        // call.
        SetAnimatorTrigger(TouchTrigger);
        SetAnimatorParameter("IntTouchvVriation", pattern);
        switch (Id, pattern)
        {
            case (BM00, RarePattern) when MainControl.IsValid:
                MainControl.Instance.IsBM00SpecialReaction = true;
                MainControl.Instance.Bm00BeforeCostumeNo = ObservableUserData.Hero.Get(loadedHeroId)?.costumeNo ?? 0;
                break;
            case (FM00, EffectPattern) when HomeHeroComponentsHolder != null:
                var flash = HomeHeroComponentsHolder.GetHomeHeroComponent<KyMaterialColorChangeTimer>();
                if (flash != null) flash.Run();
                break;
            case (SK00 or SA00, GuestPattern) or (RA00, RarePattern):
                SetGuestAppear();
                break;
            case (BD00, EffectPattern):
                PlayTouchEffect(touch);
                isFirstPlayBD00TouchEffect = true;
                break;
        }
    }

    private void PlayTouchEffect(PointerEvent? touch)
    {
        // Effects are made by the first timeline handler; without it, or without a touch that
        // tells the place, the ring does not advance.
        KyHeroHomeTimelineHandler? handler = GetTimelineHandler(0);
        if (touch is null || handler == null) return;
        playBD00TouchEffectIndex = (playBD00TouchEffectIndex + 1) % bd00TouchEffects.Length;
        // By reference, so that a newly created effect is stored in the array as well.
        ref SceneObject? effect = ref bd00TouchEffects[playBD00TouchEffectIndex];
        if (effect == null)
            effect = handler.CreateEffect("fx_bd00_home_reject", touch.HitPoint, Quaternion.Identity, Vector3.One, 1, null, false);
        if (effect == null) return;
        effect.Transform.Position = touch.HitPoint;
        // An effect from an earlier round can still be active; switching it off first makes the
        // next line a real activation.
        effect.SetActive(false);
        effect.SetActive(true);
    }
}

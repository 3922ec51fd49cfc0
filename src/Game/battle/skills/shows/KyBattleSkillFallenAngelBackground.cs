/*
 * Shows a background, a moon and feathers around the owner, and a face effect for TT00. Intialize
 * must run before StartSkill, which does nothing without an owner. The moons of all instances are
 * kept in one static list, and a new moon takes the place of the first one there. Effects end one
 * by one through their timers, or together through EndSkill when the battle stops or the component
 * is destroyed.
 */
namespace Vandrix;

/// <summary>Turns the stage into a painted night with a paper moon. All who play the card share one moon's place.</summary>
public sealed class KyBattleSkillFallenAngelBackground : Component
{
    public const string EFFECT_OBJECT_NAME_BACKGROUND = "fx_skill_tt00_2021_01_bg", EFFECT_OBJECT_NAME_MOON = "fx_skill_tt00_2021_02_moon";
    public const string EFFECT_OBJECT_NAME_FEATHER_BLACK = "fx_skill_tt00_2021_feather_black";
    public const string EFFECT_OBJECT_NAME_FEATHER_WHITE = "fx_skill_tt00_2021_feather_white";
    public const string EFFECT_OBJECT_NAME_FACE = "fx_skill_tt00_2021_face";

    private static readonly List<SceneObject> alreadyExistMoonEffectList = [];

    private KyBattleHeroControl? owner;
    private SceneObject? backgroundEffect, moonEffect, featherEffect;
    private bool isTT00, launched;
    private float distance;

    /// <summary>
    /// The list is static and would outlive a reset of the loop, leaving moons from the earlier run
    /// to be found, so it is emptied then.
    /// </summary>
    static KyBattleSkillFallenAngelBackground() => Loop.WasReset += alreadyExistMoonEffectList.Clear;

    /// <summary>The hero has played the burst pillow in this battle.</summary>
    public bool IsFallenAngelWingLaunched { get; set; }

    /// <summary>After this show, one hero's pillows hold white feathers only.</summary>
    public bool IsFallenAngelWingFixWhite => isTT00 && launched;

    /// <param name="skillParam">its first value is how far away the moon hangs</param>
    public void Intialize(KyBattleHeroControl heroControl, KySkillParamGrowth skillParam)
    {
        owner = heroControl;
        isTT00 = heroControl.Is(MASTER_HERO_ID.TT00);
        distance = skillParam.Skill01Param01;
        alreadyExistMoonEffectList.Clear();
    }

    public void StartSkill()
    {
        if (owner == null) return;
        // Must come before the place is chosen: it takes this instance's own moon off the shared
        // list, so only another player's moon can fix the position.
        EndSkill();
        launched = true;
        Vector3 place = owner.Transform.Position;
        if (isTT00) SkillFx.At(place, Quaternion.Identity, EFFECT_OBJECT_NAME_FACE);
        backgroundEffect = Show(EFFECT_OBJECT_NAME_BACKGROUND, Vector3.Zero, EndBackground);

        // Height is dropped, so the moon's place does not depend on where the hero stands. From
        // (2, 1, 0), facing along X with a distance of 30, it is (32, 0, 0).
        Vector3 ahead = (place + owner.Transform.Forward * distance) with { Y = 0 };
        moonEffect =
            Show(EFFECT_OBJECT_NAME_MOON, alreadyExistMoonEffectList is [var first, ..] ? first.Transform.Position : ahead, EndMoon);
        if (moonEffect != null) alreadyExistMoonEffectList.Add(moonEffect);

        bool isWhite = isTT00 && IsFallenAngelWingLaunched;
        featherEffect = Show(isWhite ? EFFECT_OBJECT_NAME_FEATHER_WHITE : EFFECT_OBJECT_NAME_FEATHER_BLACK, place, EndFeather);
    }

    public void EndSkill()
    {
        EndBackground();
        EndMoon();
        EndFeather();
    }

    protected override void FrameStep()
    {
        if (launched && !KyBattleUtility.IsBattleRunning()) EndSkill();
    }

    protected override void DestructionStep() => EndSkill();

    private static SceneObject? Show(string name, Vector3 place, Action onEnd)
    {
        SceneObject? effect = SkillFx.At(place, Quaternion.Identity, name);
        // Each effect gets its own ending, so one that runs out leaves the others showing.
        if (effect != null && effect.TryGetComponent(out KyDestroyTimer? timer)) timer.OnEnd = onEnd;
        return effect;
    }

    private void EndBackground() => ShowFx.Hide(ref backgroundEffect);
    private void EndFeather() => ShowFx.Hide(ref featherEffect);

    private void EndMoon()
    {
        // Comes before Hide, which takes the field by reference: the list needs the object while
        // the field still holds it.
        alreadyExistMoonEffectList.Remove(moonEffect!);
        ShowFx.Hide(ref moonEffect);
    }
}

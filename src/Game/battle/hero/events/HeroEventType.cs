namespace Vandrix;

/// <summary>What a timeline event of a hero does.</summary>
public enum HeroEventType
{
    None,
    SE,
    Effect,

    /// <summary>A normal attack or a dash attack hits now.</summary>
    Attack,
    Footstep,
    Face,
    Voice,

    /// <summary>An effect of the card, or of the action on the button, sets in now.</summary>
    Skill,
    SkillEffect,
    BoneScale,
    FaceSecond,
    ClearBonseScale,

    /// <summary>Nothing hurts the hero from now on.</summary>
    MutekiOn,
    MutekiOff,

    /// <summary>From here on a card could cut the clip short. Nothing asks for that: cards wait for its end.</summary>
    EnableCard,
    DisableCard,

    /// <summary>The attack must be played to its end.</summary>
    AttackRigid,
    ResetAttackRigid,
    LODAutoOn,

    /// <summary>An effect of the hero skill sets in now.</summary>
    SpecialSkill,
    IgnoreBeltConveyor,
    EnableBeltConveyor,
    TitanAttack,
    Warp,
    Custom = 31,
}

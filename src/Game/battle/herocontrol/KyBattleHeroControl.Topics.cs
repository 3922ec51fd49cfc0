namespace Vandrix;

// All topics, room by room.
public partial class KyBattleHeroControl
{
    private readonly HeroTopic[] m_topics;

    public KyBattleHeroControl() => m_topics =
    [
        State = new(this),
        Stick = new(this), Cards = new(this), Hits = new(this), Attacks = new(this), DashAttacks = new(this), SpecialSkill = new(this),
        Hold = new(this), Taunting = new(this), Computer = new(this), Capture = new(this),
        Targets = new(this), Aim = new(this), Search = new(this),
        Triggers = new(this), Numbers = new(this),
        Buffs = new(this), Hindrances = new(this), Freeze = new(this), Form = new(this), Passive = new(this),
        Combo = new(this), Blows = new(this), Reactions = new(this),
        Walk = new(this), Agent = new(this), Copy = new(this), Dash = new(this), Pushes = new(this), Parting = new(this),
        Belts = new(this), Walls = new(this), Fence = new(this), Areas = new(this), Feet = new(this), Track = new(this),
        Equipment = new(this), Ceremony = new(this), Death = new(this), Companions = new(this),
        Neighbour = new(this), Gaze = new(this), View = new(this), Marks = new(this),
    ];

    public HeroState State { get; }

    // actions
    public HeroStick Stick { get; }
    public HeroCards Cards { get; }
    public HeroHits Hits { get; }
    public HeroAttacks Attacks { get; }
    public HeroDashAttacks DashAttacks { get; }
    public HeroSpecial SpecialSkill { get; }
    public HeroHold Hold { get; }
    public HeroTaunt Taunting { get; }
    public ComputerPlay Computer { get; }
    public HeroCapture Capture { get; }

    // targets
    public HeroTargets Targets { get; }
    public HeroAim Aim { get; }
    public HeroSearch Search { get; }

    // events
    public ClipTriggers Triggers { get; }
    public SkillObjectNumbers Numbers { get; }

    // buffs
    public HeroBuffs Buffs { get; }
    public HeroHindrances Hindrances { get; }
    public HeroFreeze Freeze { get; }
    public HeroForm Form { get; }
    public HeroPassive Passive { get; }

    // damage
    public HeroCombo Combo { get; }
    public HeroBlows Blows { get; }
    public HeroReactions Reactions { get; }

    // movement
    public HeroWalk Walk { get; }
    public HeroAgent Agent { get; }
    public HeroCopy Copy { get; }
    public HeroDash Dash { get; }
    public HeroPushes Pushes { get; }
    public HeroParting Parting { get; }
    public HeroBelts Belts { get; }
    public HeroWalls Walls { get; }
    public HeroFence Fence { get; }
    public HeroAreas Areas { get; }
    public HeroFeet Feet { get; }
    public HeroTrack Track { get; }

    // life
    public HeroEquipment Equipment { get; }
    public HeroCeremony Ceremony { get; }
    public HeroDeath Death { get; }
    public HeroCompanions Companions { get; }

    // looks
    public HeroNeighbour Neighbour { get; }
    public HeroGaze Gaze { get; }
    public HeroCamera View { get; }
    public HeroMarks Marks { get; }

    internal void Forget(Moment moment)
    {
        Rule.Forget(moment);
        foreach (HeroTopic topic in m_topics) topic.Forget(moment);
    }
}

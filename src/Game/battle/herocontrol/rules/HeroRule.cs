namespace Vandrix;

/// <summary>What one hero does otherwise than all others. Its kit's <c>Shell.tree</c> carries it; who has none gets this one.</summary>
/// <remarks>
/// The control asks it at the places where heroes differ: fields are for what the kit alone can tell, overrides for what needs code.
/// </remarks>
public class HeroRule : Component
{
    // How it moves

    /// <summary>Others do not part from the hero, and it goes through them.</summary>
    public Deeds PassesOthers;

    /// <summary>The stage's warps do not take it along.</summary>
    public Deeds ShunsWarps;

    /// <summary>Belts do not carry it, and jets do not lift it.</summary>
    public Deeds ShunsBelts, ShunsJets;

    /// <summary>Belts carry it through the statues and snowmen that would stop others.</summary>
    public Deeds PassesStatues;

    /// <summary>It slides along the walls that would stop others.</summary>
    public Deeds HugsWalls;

    /// <summary>Ground on which it does not stand firmly slows it down.</summary>
    public Deeds Ploughs;

    /// <summary>In the air it keeps its place where others drift back.</summary>
    public Deeds Hovers;

    /// <summary>From the end of its action it falls straight down.</summary>
    public bool DropsAfterAction;

    /// <summary>How far its feet reach for the ground while it is in the air, in metres.</summary>
    public float ReachInAir = 0.1f;

    /// <summary>Its feet do not reach for the ground.</summary>
    public Deeds LiftsFeet;

    /// <summary>The card whose recoil throws it whatever it does.</summary>
    public MASTER_CARD_ID RidesRecoilOf;

    /// <summary>The row that tells how long it dashes before it may strike, where that is not the usual time.</summary>
    public MASTER_CARD_ID DashTimeOf;

    /// <summary>It rides while it dashes, and so steers as if it ran also where the computer leads it.</summary>
    public bool RidesDashing;

    /// <summary>Its copies take the rise of its leap out of a dash from the owner.</summary>
    public bool SyncsLeap;

    /// <summary>After its action it runs back to where it began, and nobody can aim at it on the way.</summary>
    public bool RunsHome;

    /// <summary>It has no body for a moment.</summary>
    public Deeds Vanishes;

    // Blows, cards and the action that is held

    /// <summary>Blows hurt it without a movement.</summary>
    public Deeds Unshaken;

    /// <summary>A blow that takes its last life ends its dash no sooner than its death does.</summary>
    public bool DiesDashing;

    /// <summary>It goes on walking while it strikes.</summary>
    public bool StrikesWalking;

    /// <summary>It plays its cards without preparing them.</summary>
    public bool SkipsCardStart;

    /// <summary>Cards that others lay down it throws, and aims at nobody meanwhile.</summary>
    public bool ThrowsTraps;

    /// <summary>The card whose range is as wide as its first effect tells, in the hands of this hero.</summary>
    public MASTER_CARD_ID WideCard;

    /// <summary>Its passive skill makes its cards throw further.</summary>
    public bool PassiveThrows;

    /// <summary>While it holds its action it lets go of its target, though it is a defender.</summary>
    public bool ActionDropsTarget;

    /// <summary>Its action begins also when the button was only touched.</summary>
    public bool ActsUnheld;

    // Its special

    public SpecialAim SpecialAim;
    public SpecialFacing SpecialFaces;

    /// <summary>Computer players aim its special as it begins; they do not hold the button before.</summary>
    public bool AimsSpecialAtOnce;

    /// <summary>Its special does not need the target that the hero had.</summary>
    public bool SpecialFindsTargets;

    /// <summary>The player's camera turns along with the hero at the beginning of its special.</summary>
    public bool SpecialTurnsCamera;

    /// <summary>Its special is shown in several acts, each with a picture of its own.</summary>
    public bool SpecialInActs;

    /// <summary>The row by whose effects its special strikes, in place of the special's own.</summary>
    public MASTER_CARD_ID SpecialStrikesBy;

    /// <summary>Its special carries it along, so that its copies begin at the owner's place and are not put right meanwhile.</summary>
    public bool SpecialCarries;

    /// <summary>Its special goes through the air: its copies keep a speed of their own, and take the owner's height.</summary>
    public bool SpecialFlies;

    /// <summary>Its special calls a spirit, with whom the hero has another face, and other moves for its cards.</summary>
    public bool CallsSpirit;

    /// <summary>Its special makes a giant of it, with steps and moves of its own.</summary>
    public bool BecomesGiant;

    /// <summary>Its special stops time for all others. The hits that it lands meanwhile are told to the other clients afterwards.</summary>
    public bool StopsTime;

    /// <summary>It can be stunned during its special.</summary>
    public bool SpecialLeavesOpen;

    /// <summary>Its special breaks off the movement by which a blow hurts it.</summary>
    public bool SpecialEndsPain;

    /// <summary>Its copies play its special to the end before they die.</summary>
    public bool SpecialOutlastsDeath;

    /// <summary>Who has used its special rejoices in another way.</summary>
    public bool SpecialChangesWin;

    // Its level and its looks

    /// <summary>Its clips know its level, and hold it from frame to frame.</summary>
    public bool KeepsLevel;

    /// <summary>Its clips are told its level.</summary>
    public bool ShowsLevel;

    /// <summary>It says so when its passive skill works for the first time.</summary>
    public bool AnnouncesPassive;

    /// <summary>How the ring above its head and the wings on its back are turned, for a figure that is built in another way.</summary>
    public Vector3 HaloTurn, WingsTurn;

    private KyBattleHeroControl? m_control;

    protected KyBattleHeroControl Control => m_control != null ? m_control : m_control = GetComponent<KyBattleHeroControl>()!;
    protected KyBattleHero Hero => Control.Hero;

    public bool IsRunningHome => RunsHome && Hero.IsHeroActionAfter();

    /// <summary>It lets time run again.</summary>
    public bool IsEndingFrozenTime => StopsTime && Hero.IsSpecialAttackEnding();

    /// <summary>It cannot hold its action now.</summary>
    public virtual bool RefusesAction => false;

    /// <summary>What the hero suffers now is the price of its own card.</summary>
    public virtual bool IsPayingForCard => false;

    /// <summary>Whether the hero does one of the deeds now.</summary>
    public bool IsIn(Deeds deeds) => deeds != Deeds.None
        && (((deeds & Deeds.Action) != 0 && Hero.IsHeroAction())
            || ((deeds & Deeds.ActionAfter) != 0 && Hero.IsHeroActionAfter())
            || ((deeds & Deeds.Special) != 0 && Hero.IsSpecialAttaking())
            || (deeds & Deeds.Always) != 0);

    /// <summary>The hero has got a buff or a debuff.</summary>
    public virtual void AddBuff(KyBattleObjectBuffDebuff entry) { }

    /// <summary>One has run out or is broken.</summary>
    public virtual void RemoveBuff(KyBattleObjectBuffDebuff entry) { }

    /// <summary>The level from which the buffs of a frame set out.</summary>
    /// <param name="last">that of the frame before</param>
    public virtual int FirstLevel(int last) => KeepsLevel ? Hero.int_hero_custom_level : 0;

    /// <summary>In each frame, when the buffs have had their effect.</summary>
    public virtual void AfterBuffs(ref int level) { }

    /// <summary>Lets go of what does not outlast the moment.</summary>
    public virtual void Forget(Moment moment) { }

    /// <summary>In each frame, before the action that is held goes on.</summary>
    public virtual void UpdateAction() { }

    /// <summary>At the end of each frame.</summary>
    public virtual void EndFrame() { }

    /// <summary>A card takes effect; one card can do so several times.</summary>
    public virtual void StrikeWithCard() { }

    /// <summary>The special has been asked for; it begins when the animation enters its state.</summary>
    public virtual void CallForSpecial() { }
    public virtual void BeginSpecial() { }

    /// <summary>The special has lasted for its time; its end begins when the animation enters that state.</summary>
    public virtual void CallForSpecialEnd() { }
    public virtual void EndSpecial() { }

    public virtual void ChooseTaunt() { }

    /// <summary>It has taken another target, or the one before has fallen.</summary>
    public virtual void MeetFoe() { }

    /// <summary>The group out of which it speaks, where its clip asks for another one.</summary>
    public virtual int ChooseVoice(int group) => group;

    /// <summary>The hero has been put to another place.</summary>
    public virtual void Warp(Vector3 from) { }

    /// <summary>Its animation has entered a state that has a row of its own.</summary>
    public virtual void EnterState() { }

    public virtual void Die() { }

    /// <summary>Asked on its owner's client as the hero dies.</summary>
    /// <returns>whether it comes back in another way than usual</returns>
    public virtual bool ChooseOtherRespawn() => false;

    /// <summary>The hero has come back after its death.</summary>
    public virtual void Respawn() { }

    /// <summary>It begins to play its arrival.</summary>
    public virtual void Arrive() { }

    /// <summary>At the end of the match.</summary>
    /// <returns>whether it wins with its other movement</returns>
    public virtual bool WinsOtherwise(int rank) => Control.OtherWinAnimation;

    /// <param name="rank">among the winners, from 1</param>
    public virtual void Win(int rank) { }

    /// <summary>It stands where the winners are shown.</summary>
    public virtual void StandAsWinner(int rank) { }

    /// <summary>The camera for a state, before any buff changes it.</summary>
    public virtual MASTER_HERO_ID CameraOf(MASTER_HERO_ID usual) => usual;

    /// <summary>The camera that it wants in its present state, in place of the usual one.</summary>
    /// <param name="isFinish">for a kill</param>
    public virtual MASTER_HERO_ID? Camera(bool isFinish) => null;
}

using System.Numerics;

namespace Servers.Tests.Clients;

// What a move has done, and what it has left behind.
public sealed partial class Drill
{
    /// <summary>A hero that ends up farther than this from its place was moved.</summary>
    private const float Moved = 1.5f;

    /// <summary>The share of its life that a hero who leaks may lose without being hurt by the move.</summary>
    private const float LargestLeak = 0.04f;

    private const int FramesBetweenLooks = 3;

    /// <summary>What a blow does to a body; only its own client is sure of it.</summary>
    private const string PoseWord = " is knocked ";

    /// <summary>How a fact tells of an effect.</summary>
    private const string EffectWord = " has skill_";

    /// <summary>A hero that takes more of a gauge than this, or gains it, does so by a move.</summary>
    private const float LeastGauge = 0.03f;

    /// <summary>One skill of one player may multiply a value so often.</summary>
    private const int MostFactors = 3;

    private static readonly Dictionary<int, string> s_effectNames = typeof(MASTER_CARD_ID).GetFields()
        .Where(static field => field.Name.StartsWith("SKILL_", StringComparison.Ordinal) && !field.Name.Contains("_TYPE_"))
        .DistinctBy(static field => (int)field.GetRawConstantValue()!)
        .ToDictionary(static field => (int)field.GetRawConstantValue()!, static field => field.Name.ToLowerInvariant());

    /// <summary>Metres by which a land has grown for certain.</summary>
    private const float LeastGrowth = 0.02f;

    /// <summary>A card that is ready so many seconds before its time was made so.</summary>
    private const float LeastHaste = 1;

    private readonly List<Transform> _objects = [];
    private readonly Dictionary<string, (int Life, float Gauge, Vector3 Place)> _began = [];
    private HashSet<string> _factsBefore = [];
    private Dictionary<string, int> _thingsBefore = [];
    private SortedSet<string>? _seen;
    private int _frame, _counted;
    private float _landSize, _coolDown;

    /// <summary>What comes and goes before the move is none of its doing: a passive skill's, for one.</summary>
    private readonly HashSet<string> _ambient = [];

    private bool _isSettling;

    private (string Role, KyBattleHeroControl Hero)[] Parts =>
        Array.FindAll([("hero", _hero), ("friend", _friend), ("foe", _foe), ("far foe", _farFoe)], static part => part.Item2 != null);

    protected override void AfterFrameStep()
    {
        if (_isLeftAlone) Stop();
        if (_isSettling && ++_frame % FramesBetweenLooks == 0) NoteAmbient();
        if (_seen is null) return;
        HashSet<string> facts = [.. Facts()];
        _seen.UnionWith(facts.Except(_factsBefore).Concat(Parts.SelectMany(ChangesOf)));
        _seen.UnionWith(ChangesOfStage());
        IEnumerable<string> ended = _factsBefore.Except(facts).Where(static fact => fact.Contains(EffectWord));
        _seen.UnionWith(ended.Select(static fact => fact.Replace(EffectWord, " is rid of skill_")));
        if (++_frame % FramesBetweenLooks != 0) return;
        _seen.UnionWith(NewThings().Select(static name => "shows " + name));
        _complaints.AddRange(Parts.SelectMany(Piles).Except(_complaints));
    }

    private static IEnumerable<string> Piles((string Role, KyBattleHeroControl Hero) part) =>
        from entry in part.Hero.Hero.GetBuffDebuffList()
        where entry.Category == 0 && KyBattleUtility.IsBuffDebuffAffectScale(entry.EffectId)
        group entry by (entry.UserId, entry.SkillId, entry.EffectId) into pile
        where pile.Count() > MostFactors
        select $"{part.Role} has {NameOf(pile.Key.EffectId)} from one skill more than {MostFactors} times";

    private static bool IsThing(Transform one) => one.Name.StartsWith("fx_", StringComparison.Ordinal)
        ? Works(one)
        : one.Parent == null || one.Parent == KyBattle3dRoot.TransformLink || one.GetComponent<KyBattleObject>() != null;

    /// <summary>An effect that its hero keeps for the next time has stopped, and shows and touches nothing.</summary>
    private static bool Works(Transform effect) => effect.GetComponentsInChildren<Component>().Any(static part =>
        part is ParticleSystem { ParticleCount: > 0 } or MeshRenderer { Enabled: true } or SkinnedMeshRenderer { Enabled: true }
            or Collider { Enabled: true } or Engine.Ui.Canvas);

    private void BeginSettling()
    {
        _seen = null;
        _isSettling = true;
        _ambient.Clear();
        _thingsBefore = Things();
    }

    private void NoteAmbient()
    {
        _ambient.UnionWith(NewThings());
        _thingsBefore = Things();
    }

    private void BeginWatching()
    {
        _isSettling = false;
        _seen = new SortedSet<string>(StringComparer.Ordinal);
        _factsBefore = [.. Facts()];
        if (_plan.Move == "passive")
            _seen.UnionWith(_factsBefore.Where(static fact => fact.EndsWith("(passive)", StringComparison.Ordinal)));
        _thingsBefore = Things();
        (_landSize, _coolDown) = (OwnLand.AreaSize, 0);
        _counted = CountForChallenges();
        foreach ((string role, KyBattleHeroControl one) in Parts)
            _began[role] = (one.Hero.Hp, one.BattlePlayer.m_battlePlayerSkillGauge.CurrentValue, one.Transform.Position);
    }

    private SortedSet<string> Traces()
    {
        SortedSet<string> seen = _seen!;
        _seen = null;
        int counted = CountForChallenges() - _counted;
        if (IsCounted && counted < _plan.Times) _complaints.Add($"Challenges that ask for it count it {counted} times.");
        return seen;
    }

    private bool IsCounted => _plan.Move != "passive" && KyBattleController.IsManualPlayer(_hero)
        && KyBattleManagerSwitcher.battleManager is KyBattleManagerSingle;

    /// <summary>How often the player has made such a move, as a challenge that asks for it counts.</summary>
    private int CountForChallenges()
    {
        if (!IsCounted) return 0;
        MASTER_SINGLE_ID rule = _plan.Move switch
        {
            "attack" => MASTER_SINGLE_ID.RULE_ATTACK,
            "action" => MASTER_SINGLE_ID.RULE_HEROACTION,
            "special" => MASTER_SINGLE_ID.RULE_USE_SPSKILL,
            _ => MASTER_SINGLE_ID.RULE_USE_SKILL,
        };
        return ((KyBattleManagerSingle)KyBattleManagerSwitcher.battleManager!)
            .ProgressOf(new KyMasterDataSingleChallengeRecord { rule_id = (int)rule });
    }

    /// <summary>Lines of a role, its share of life and its place, for another client's to be held against.</summary>
    private IEnumerable<string> State() =>
        from part in Parts
        let place = part.Hero.Transform.Position
        select FormattableString.Invariant($"{part.Role};{part.Hero.Hero.GetRatioHp():0.000};{place.X:0.0};{place.Y:0.0};{place.Z:0.0}");

    private IEnumerable<string> ChangesOf((string Role, KyBattleHeroControl Hero) part)
    {
        (int life, float gauge, Vector3 place) = _began[part.Role];
        KyBattleHero body = part.Hero.Hero;
        bool leaks = body.Hp < life && life - body.Hp < LargestLeak * body.MaxHp
            && body.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_SELF_PARMANENT_DAMAGE);
        if (body.Hp != life && !leaks) yield return $"{part.Role} {(body.Hp < 1 ? "falls" : body.Hp < life ? "is hurt" : "is healed")}";
        if (Vector3.Distance(body.Transform.Position, place) > Moved) yield return part.Role + " is moved";
        bool isInAir = body.IsUpperDamage() || body.Transform.Position.Y > place.Y + Moved;
        string pose = isInAir ? "up" : body.IsLargeDamage() ? "down" : body.IsMidDamage() ? "aside" : "";
        if (pose.Length > 0 && part.Hero.IsLocalPlayer) yield return part.Role + PoseWord + pose;
        float gained = (part.Hero.BattlePlayer.m_battlePlayerSkillGauge.CurrentValue - gauge) / KyBattlePlayerSkillGauge.MaxValue;
        if (MathF.Abs(gained) > LeastGauge && part.Hero.IsLocalPlayer && _plan.Move != "special")
            yield return $"{part.Role} {(gained > 0 ? "gains" : "loses")} gauge";
    }

    private IEnumerable<string> ChangesOfStage()
    {
        bool isEmpty = Heroes.TrueForAll(static one => Vector3.Distance(one.Transform.Position,
            OwnLand.Transform.Position) > OwnLand.AreaSize);
        if (isEmpty && OwnLand.AreaSize > _landSize + LeastGrowth) yield return "a land grows";
        float left = Enumerable.Range(0, KyGameDefine.CARD_DECK_SLOT_NUM).Sum(_hero.BattlePlayer.GetCooldownTime);
        if (left < _coolDown - LeastHaste && _hero.IsLocalPlayer) yield return "hero's cards are ready";
        _coolDown = left;
    }

    /// <summary>What holds of heroes and lands just now.</summary>
    private IEnumerable<string> Facts()
    {
        foreach ((string role, KyBattleHeroControl one) in Parts)
        {
            foreach (KyBattleObjectBuffDebuff entry in one.Hero.GetBuffDebuffList().Where(static entry => entry.IsEnable))
                yield return $"{role} has {NameOf(entry.EffectId)}{(entry.sourceType == ESkillSourceType.Passive ? " (passive)" : "")}";
            foreach (KyHeroActionWork work in one.Hero.m_heroActionWorks) yield return $"{role} has {work.GetType().Name}";
            yield return $"{role} is hero {one.HeroReal.HeroRecordLink.id}";
        }
        foreach (KyStageLand land in Lands)
        {
            foreach (KyBattleLandBuffDebuff entry in land.GetLandBuffDebuffList()) yield return "a land has " + NameOf(entry.EffectId);
            if (land.IsAreaSizeSpreadLock) yield return "a land is locked";
        }
        if (KyBattleTimeScaleManager.IsFreezeTime()) yield return "time stands still";
    }

    private static string NameOf(int effectId) => s_effectNames[effectId];

    /// <summary>How many effects and objects of each name are in the world.</summary>
    private Dictionary<string, int> Things()
    {
        _objects.Clear();
        SceneObject.FindAll(_objects);
        return _objects.Where(static one => one.SceneObject.ActiveInHierarchy && IsThing(one))
            .CountBy(static one => one.Name.Split('(')[0])
            .ToDictionary();
    }

    private IEnumerable<string> NewThings() =>
        Things().Where(thing => thing.Value > _thingsBefore.GetValueOrDefault(thing.Key)).Select(static thing => thing.Key);

    private IEnumerable<string> Leftovers()
    {
        if (KyBattleController.IsGameEnded) return Facts().Where(static fact => fact == "time stands still");
        IEnumerable<string> facts =
            Facts().Except(_factsBefore).Where(static fact => !fact.EndsWith("(passive)", StringComparison.Ordinal));

        // The loop shows for a bystander's passive too, which can begin in the middle of a move.
        bool isLoopDue = Heroes.Exists(static one => one.Hero.GetBuffDebuffList().Exists(static entry => entry.IsEnable));
        IEnumerable<string> known = isLoopDue ? _ambient.Append("fx_buff_loop") : _ambient;
        return facts.Concat(NewThings().Except(known)).Concat(Parts.SelectMany(Hindrances));
    }

    private IEnumerable<string> Hindrances((string Role, KyBattleHeroControl Hero) part)
    {
        KyBattleHero body = part.Hero.Hero;
        if (!body.IsIdle()) yield return part.Role + " is not at rest";
        else if (part.Hero.IsLocalPlayer && !part.Hero.CanSkillAttack(out string why)) yield return $"{part.Role} can play no card: {why}";
        if (body.IsMutekiNotHide(true)) yield return part.Role + " cannot be hurt";
        if (body.IsInvisible()) yield return part.Role + " is invisible";
        if (body.localTimeScale != 1) yield return part.Role + " has a time of its own";
        KyHeroActionEagle? flyer = KyHeroActionEagleControl.EagleOf(part.Hero);
        if (flyer != null && flyer.Enemy != null) yield return part.Role + " has a flyer that still hunts";
        if (!part.Hero.IsEnableColliderDamage() && !body.IsHide()) yield return part.Role + " has no collider";
    }
}

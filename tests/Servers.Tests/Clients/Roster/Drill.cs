using System.Collections;
using System.Numerics;
using battle;

namespace Servers.Tests.Clients;

/// <summary>
/// One client's part in trying a move: it arranges and steers the heroes that it runs, and watches all of them. It takes its orders
/// as text, so that the clients of an online match can be given the same ones.
/// </summary>
public sealed partial class Drill : Component
{
    private const float HurtShare = 0.6f, DyingShare = 0.2f, StunSeconds = 1.5f, FromKey = 4.5f;

    private const int StrikingCard = 100001, GuardCard = 100003, SupportCard = 300002;

    /// <summary>On the first stage: along the quay, where no land lies.</summary>
    private static readonly Vector3 s_open = new(-3, 0, -24.5f), s_ahead = Vector3.UnitX;

    private readonly List<string> _complaints = [];
    private KyBattleHeroControl _hero = null!, _foe = null!, _friend = null!, _farFoe = null!;
    private DrillPlan _plan = null!;

    /// <summary>The hero's player has gone, and this client is going to take the hero over.</summary>
    private bool _isLeftAlone;

    private static List<KyBattleHeroControl> Heroes => KyBattleController.GetAllPlayer();
    private static List<KyStageLand> Lands => KyBattleController.GetAllLandPoint()!;

    /// <summary>The two lands beside the one in the middle are taken, one by each team.</summary>
    private static KyStageLand FreeLand => Lands[Lands.Count / 2];
    private static KyStageLand OwnLand => Lands[Lands.Count / 2 - 1];
    private static KyStageLand EnemyLand => Lands[Lands.Count / 2 + 1];

    /// <param name="order">"cast HERO FOE" with their user ids; "arrange PLAN", "play", "stun", "death", "end"; a question</param>
    /// <returns>the answer, a thing a line</returns>
    public static string Do(string order)
    {
        string[] words = order.Split(' ', 2);
        Drill drill = KyBattleManagerSwitcher.battleManager!.SceneObject.GetOrAddComponent<Drill>();
        switch (words[0])
        {
            case "cast": drill.Cast(Array.ConvertAll(words[1].Split(' '), int.Parse)); break;
            case "arrange": drill.Arrange(new DrillPlan(words[1])); break;
            case "play": drill.Play(); break;
            case "stun": drill.Stun(); break;
            case "death": drill.KnockOut(); break;
            case "end": drill.EndMatch(); break;
            case "traces": return string.Join('\n', drill.Traces());
            case "state": return string.Join('\n', drill.State());
            case "alone": drill._isLeftAlone = true; break;
            case "together": drill._isLeftAlone = false; break;
            case "left": return string.Join('\n', drill.Leftovers().Where(thing => !drill._plan.Stays.Any(thing.Contains)));
            case "complaints": return drill.TakeComplaints();
            case "text": return TextOf(words[1].Split(' '));
            default: throw new ArgumentException($"No order \"{order}\".");
        }
        return "";
    }

    /// <param name="subject">a hero and its move, or a hero and a card in its hands</param>
    private static string TextOf(string[] subject)
    {
        KyMasterDataHeroRecord hero = KyMasterDataHero.GetRecordByShortName(subject[0])!;
        int skill = subject[1] switch
        {
            "attack" => 0,
            "action" => hero.action_id,
            "special" => hero.skill_id,
            "passive" => hero.passive_id,
            string card => KyMasterDataCard.Instance.GetAllRecords().Find(row => row.file == card)!.skill_id,
        };
        return KyMasterDataCardSkill.Instance.GetRecordById(skill)?.Info() ?? "";
    }

    protected override void CreationStep() => Log.Written += NoteWarning;

    protected override void DestructionStep()
    {
        Log.Written -= NoteWarning;
        PressButton(false);
    }

    private static void PressButton(bool isDown) => Press(Key.Space, isDown);

    private static void Press(Key key, bool isDown) =>
        Input.Feed(new InputEvent(isDown ? InputKind.KeyDown : InputKind.KeyUp, Code: (int)key));

    /// <summary>By real time, whatever the battle's own time does.</summary>
    private static IEnumerator Pause(float seconds)
    {
        for (float passed = 0; passed < seconds; passed += Time.UnscaledDelta) yield return null;
    }

    private static void Put(KyBattleHeroControl hero, Vector3 place, Vector3 facing, float life)
    {
        if (!hero.IsLocalPlayer) return;
        hero.Warp(place, Maths.LookRotation(facing), true);
        hero.Hero.SetHp((int)(hero.Hero.MaxHp * life));
        hero.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue / 2);
        if (!KyBattleController.IsManualPlayer(hero)) return;
        var ahead = new SceneObject("Ahead");
        ahead.Transform.Position = place + facing;
        KyBattleController.Instance.m_CameraManager!.LookAtTargetPlayerCameraImmediate(ahead.Transform);
        Destroy(ahead);
    }

    /// <summary>A missing effect or sound is only a warning to the game.</summary>
    private void NoteWarning(string text, string stack, LogKind kind)
    {
        if (kind == LogKind.Warning) _complaints.Add(text);
    }

    private string TakeComplaints()
    {
        string all = string.Join('\n', _complaints.Concat(Engine.Testing.LoggedErrors.Take()).Distinct());
        _complaints.Clear();
        return all;
    }

    /// <summary>The place itself, or beyond a brink the nearest one where somebody can stand.</summary>
    private static Vector3 OnGround(Vector3 place, Vector3 otherwise) =>
        Physics.RayCast(place + Vector3.UnitY, -Vector3.UnitY, out RayHit floor, 2, LayerFlag.Default, TriggerHits.Ignore) ? floor.Point
        : NavMesh.SamplePosition(place, out Vector3 near, 6) ? near : otherwise;

    private void Cast(int[] userIds)
    {
        _hero = KyBattleController.GetPlayerHero(userIds[0])!;
        _foe = KyBattleController.GetPlayerHero(userIds[1])!;
        _friend = MateOf(_hero);
        _farFoe = MateOf(_foe);
        foreach (KyBattleHeroControl one in Heroes) one.SetIsBattleHeroAiEnable(false);
        if (!KyBattleController.IsHost()) return;
        KyBattleController.NotifyCompleteCapture(OwnLand, _friend);
        KyBattleController.NotifyCompleteCapture(EnemyLand, _farFoe);

        static KyBattleHeroControl MateOf(KyBattleHeroControl hero) =>
            Heroes.Where(other => other != hero && other.Hero.GroupId == hero.Hero.GroupId).MinBy(static other => other.UserId)!;
    }

    /// <summary>A hurt hero with a hurt friend beside it and an enemy before it; another enemy stands in its team's land.</summary>
    private void Arrange(DrillPlan plan)
    {
        _plan = plan;
        BeginSettling();
        Stop();
        KyStageLand? land = plan.Place switch { "ownland" => OwnLand, "enemyland" => EnemyLand, "freeland" => FreeLand, _ => null };
        Vector3 place = land != null ? land.Transform.Position + new Vector3(-FromKey, 0, -2.5f) : s_open, ahead = s_ahead;
        if (plan.Spot is { } spot) (place, ahead) = (spot.Place, Vector3.Transform(Vector3.UnitZ, Maths.Euler(0, spot.Yaw, 0)));
        var right = new Vector3(ahead.Z, 0, -ahead.X);
        Put(_hero, place, ahead, plan.With("dying") ? DyingShare : HurtShare);
        Put(_friend, OnGround(place + ahead * (0.9f + plan.FriendAhead) - right * 1.7f, place), ahead, HurtShare);
        Put(_foe, OnGround(place + ahead * plan.Distance + right * plan.Aside, place), -ahead, plan.With("weak") ? 0.01f : 1);
        Put(_farFoe, EnemyLand.Transform.Position + new Vector3(1, 0, 2), -s_ahead, 1);
    }

    private void Stop()
    {
        StopAllRoutines();
        PressButton(false);
        Press(Key.W, false);
        foreach (KyBattleHeroControl one in Heroes)
        {
            one.SetIsBattleHeroAiEnable(false);
            LetAttack(one, false);
        }
    }

    /// <summary>A copy attacks whenever its owner does.</summary>
    private static void LetAttack(KyBattleHeroControl hero, bool isAllowed) =>
        hero.Attacks.Allow(isAllowed || !hero.IsLocalPlayer);

    private void Play()
    {
        float longer = _plan.Seconds + 1;               // what ends before that was ended by the move
        if (_plan.With("guarded")) Give(_foe, MASTER_CARD_ID.SKILL_GUARD, longer, 0.3f, GuardCard);
        if (_plan.With("cheered")) Give(_foe, MASTER_CARD_ID.SKILL_UP_ATTACK, longer, 1.1f, SupportCard);
        if (_plan.With("ailing"))
            foreach (KyBattleHeroControl one in new[] { _hero, _friend }) Give(one, MASTER_CARD_ID.SKILL_DOWN_ATTACK, longer, 0.9f);
        if (_plan.With("charged")) _hero.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        BeginWatching();
        LetAttack(_foe, _plan.With("strikes"));
        LetAttack(_hero, _plan.Move == "attack");
        if (KyBattleController.IsManualPlayer(_hero)) KyBattleController.SetVandrixTarget(_hero, _foe.Hero);
        StartRoutine(Perform());
        StartRoutine(StopLater());
    }

    private IEnumerator Perform()
    {
        if (_plan.With("opens"))
        {
            LetAttack(_hero, true);
            yield return Pause(0.6f);
            LetAttack(_hero, false);
        }
        for (int time = 0; time < _plan.Times && _hero.IsLocalPlayer; time++)
        {
            while (time > 0 && !_hero.Hero.IsIdle()) yield return null;
            if (_plan.Move == "action") yield return HoldButton();
            else if (_plan.Move == "special") yield return UseSpecial();
            else if (_plan.Move == "card" && !_hero.SkillAttack(_plan.Slot)) _complaints.Add("The card was refused.");
            yield return Pause(0.4f);
        }
        while (!_hero.Hero.IsIdle()) yield return null;
        if (_plan.With("plays") && !_hero.SkillAttack(_plan.Slot)) _complaints.Add("The card was refused.");
        if (_plan.With("falls")) KnockOut();
        if (_plan.With("attacks")) _hero.Attacks.Allow(true);

        // A copy walks up to a target that its owner keeps without attacking it.
        if (!_hero.Attacks.IsEnabled && !_plan.With("acts") && _hero.IsLocalPlayer) KyBattleController.CancelVandrixTarget(_hero);
        if (_plan.With("runs") && KyBattleController.IsManualPlayer(_hero)) Press(Key.W, true);
        if (_plan.With("acts") && KyBattleController.IsManualPlayer(_hero)) yield return HoldButton();
    }

    private IEnumerator HoldButton()
    {
        PressButton(true);
        for (float held = 0; held < _plan.Hold && !CanStrikeFromDash(); held += Time.UnscaledDelta) yield return null;
        PressButton(false);
    }

    /// <summary>A sprinter strikes when the button is let go before an enemy.</summary>
    private bool CanStrikeFromDash()
    {
        if (!_hero.Hero.IsDashing()) return false;
        _hero.Attacks.Allow(true);
        float distance = Vector3.Distance(_hero.Transform.Position, _foe.Transform.Position);
        return _hero.CheckDashAttackThreshhold() && distance < _hero.HeroReal.HeroRecordLink.dash_at_length * 0.8f;
    }

    private IEnumerator StopLater()
    {
        yield return Pause(_plan.Seconds);
        Stop();
    }

    private IEnumerator UseSpecial()
    {
        _hero.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        _hero.PrepareSpecial();
        if (!_hero.SpecialAttackLocal()) _complaints.Add("The hero skill was refused.");

        // A hero that may not attack forgets at once whom its special has found.
        LetAttack(_hero, true);
        yield return Pause(0.2f);
        LetAttack(_hero, false);
    }

    /// <param name="card">whose effect it is: what ends effects looks at their kind</param>
    private void Give(KyBattleHeroControl hero, MASTER_CARD_ID effect, float seconds, float value, int card = StrikingCard)
    {
        var skill = new KySkillParamGrowth();
        skill.SetParam(KyMasterDataCardSkill.Instance.GetRecordById(KyMasterDataCard.Instance.GetRecordById(card)!.skill_id));
        var entry = new KySkillParamGrowth.Parameter { skillType = (int)effect, param1 = seconds, param2 = value };
        KyBattleUtility.GiveBuffDebuff(hero, skill, entry, _foe.UserId, ESkillSourceType.Card);
    }

    private void Stun() => Give(_hero, MASTER_CARD_ID.SKILL_STAN, StunSeconds, 0);

    /// <summary>Not even a hero skill keeps this blow off.</summary>
    private void KnockOut()
    {
        if (!_hero.IsLocalPlayer) return;
        var blow = new AttackParam { owner = _foe.Hero, sender = _foe.Hero, power = 1_000_000, attr = ATK_ATTR.PENETRATION };
        blow.attr2 = ATK_ATTR_2.IGNORE_MUTEKI | ATK_ATTR_2.IGNORE_COUNTER;
        KyBattleController.NotifyAttack(_foe, _hero.Hero, ref blow, null);
    }

    private void EndMatch()
    {
        if (KyBattleManagerSwitcher.battleManager is KyBattleManagerSingle single) single.UpdateGameTimer(single.GameTimer);
        else _complaints.Add("Only a challenge's clock can be run out.");
    }
}

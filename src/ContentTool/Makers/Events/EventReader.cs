using System.Globalization;

namespace Vandrix.ContentTool;

/// <summary>
/// Turns the marks of one hero's clips into timeline events. A mark is written TYPE=VALUE+FLAG, where value and flags may be left out.
/// </summary>
/// <param name="hero">takes the place of "{hero}" in names</param>
/// <param name="sounds">the names of all sounds and voices</param>
internal sealed class EventReader(string hero, string[] sounds, string[] effects)
{
    /// <summary>A card, and a hero skill, has up to three effects.</summary>
    private const int MostEffects = 3;

    /// <summary>Among the flags: a sound or an effect stays with the hero.</summary>
    private const string Follow = "Follow";

    /// <summary>Chance changes a sound's pitch so much, so that no two blows sound alike.</summary>
    private const float PitchSpread = 0.03f;

    private static readonly Dictionary<string, HeroEventType> s_types = new[]
    {
        HeroEventType.SE, HeroEventType.Effect, HeroEventType.Attack, HeroEventType.Footstep, HeroEventType.Voice, HeroEventType.Skill, HeroEventType.SkillEffect,
        HeroEventType.MutekiOn, HeroEventType.MutekiOff, HeroEventType.EnableCard, HeroEventType.DisableCard, HeroEventType.SpecialSkill,
        HeroEventType.AttackRigid, HeroEventType.ResetAttackRigid,
    }.ToDictionary(type => type.ToString());

    private static readonly string[] s_bones = [.. new Rig(new Build()).Bones.Select(bone => bone.Name)];
    private int _last;

    public KyBattleHeroAnimationParameter Events { get; } = Named(hero);

    public void Read(string clip, Mark mark)
    {
        string[] parts = mark.Text.Split('+'), pair = parts[0].Split('=', 2);
        string value = pair.Length > 1 ? pair[1] : "";
        if (!s_types.TryGetValue(pair[0], out HeroEventType type))
        {
            mark.Mistake($"no event \"{pair[0]}\"{NearestName.Hint(pair[0], s_types.Keys)}");
            return;
        }
        uint flags = 0;
        foreach (string name in parts[1..].Where(static name => name != Follow))
        {
            if (Array.Find(Enum.GetValues<EventFlag>(), flag => flag.ToString() == name) is not EventFlag.None and var known)
                flags |= (uint)known;
            else mark.Mistake($"no flag \"{name}\"{NearestName.Hint(name, Enum.GetNames<EventFlag>()[1..])}");
        }
        switch (type)
        {
            case HeroEventType.Voice when Phrase.GroupOf(value) is { } group:
                HeroPosEvent voice = Add<HeroPosEvent>(clip, mark.Frame, type, flags);
                voice.group_id = (int)group;
                voice.is_attach = true;
                break;
            case HeroEventType.SE or HeroEventType.Voice:
                AddPlaced(sounds, "sound");
                break;
            case HeroEventType.Effect or HeroEventType.SkillEffect:
                AddPlaced(effects, "effect");
                break;
            case HeroEventType.Attack:
                float strength = 1;
                if (value.Length > 0 && !float.TryParse(value, CultureInfo.InvariantCulture, out strength))
                    mark.Mistake($"\"{value}\" is no number");
                Add<HeroAttackEvent>(clip, mark.Frame, type, flags).atk_rate = strength;
                break;
            case HeroEventType.Skill or HeroEventType.SpecialSkill:
                string[] numbers = value.Length > 0
                    ? value.Split(',')
                    : [.. Enumerable.Range(1, MostEffects).Select(number => $"{number}")];
                foreach (string number in numbers)
                {
                    if (int.TryParse(number, out int index) && index is >= 1 and <= MostEffects)
                        Add<HeroAttackEvent>(clip, mark.Frame, type, flags).skill_index = index;
                    else mark.Mistake($"\"{number}\" is no effect of a skill: those are 1 to {MostEffects}");
                }
                break;
            default:
                if (pair.Length > 1) mark.Mistake($"{type} has no value");
                Add<HeroTrgEvent>(clip, mark.Frame, type, flags);
                break;
        }

        void AddPlaced(string[] known, string kind)
        {
            string[] place = value.Split(':', 2);
            string name = place[0].Replace("{hero}", hero), bone = place.Length > 1 ? place[1] : "";
            if (!known.Contains(name)) mark.Mistake($"no {kind} \"{name}\"{NearestName.Hint(name, known)}");
            if (place.Length > 1 && !s_bones.Contains(bone)) mark.Mistake($"no bone \"{bone}\"{NearestName.Hint(bone, s_bones)}");
            HeroPosEvent placed = Add<HeroPosEvent>(clip, mark.Frame, type, flags);
            (placed.name, placed.base_bone) = (name, bone);
            placed.is_attach = parts.Contains(Follow);
            placed.quality_level = EQualityLevel.Lv1;
            if (type == HeroEventType.SE) placed.pitch = PitchSpread;
        }
    }

    public T Add<T>(string clip, int frame, HeroEventType type, uint flags = 0) where T : TimelineEvent, new()
    {
        var made = new T { id = ++_last, anim = clip, time = frame, type = (int)type, flag = flags };
        switch (made)
        {
            case HeroPosEvent placed: Events.m_posEvents.Add(placed); break;
            case HeroTrgEvent plain: Events.m_trgEvents.Add(plain); break;
            case HeroFacialEvent face: Events.m_facialEvents.Add(face); break;
            case HeroAttackEvent attack: Events.m_attackEvents.Add(attack); break;
        }
        return made;
    }

    private static KyBattleHeroAnimationParameter Named(string hero)
    {
        KyBattleHeroAnimationParameter events = RecordAsset.Create<KyBattleHeroAnimationParameter>();
        events.ShortName = hero;
        return events;
    }
}

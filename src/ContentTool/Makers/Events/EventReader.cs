/*
 * Read takes a mark apart with MarkWords, lets the method for its type build one or more events,
 * and hands them to Add, which numbers them and files them in the matching list of Events.
 * EventMaker also calls Add directly for events without a mark. One reader serves one hero,
 * because the ids and the known bones carry over from clip to clip. The order of reading counts,
 * since an effect's name can be used as a bone only by marks read after it. Wrong names and values
 * are noted as mistakes, and mostly the event is still made.
 */
using static Vandrix.HeroEventType;

namespace Vandrix.ContentTool;

/// <summary>Turns the marks of one hero's clips into timeline events.</summary>
/// <param name="hero">takes the place of "{hero}" in names</param>
/// <param name="sounds">the names of all sounds that are loaded with the hero; so for the effects</param>
internal sealed class EventReader(string hero, string[] sounds, string[] effects, IEnumerable<string> bones)
{
    /// <summary>A card, and a hero skill, has up to three effects.</summary>
    /// <summary>A skill has so many effects; an action may name so many rows of blows.</summary>
    private const int MostEffects = 3, MostBlows = 8;

    /// <summary>Chance changes a sound's pitch so much, so that no two blows sound alike.</summary>
    private const float PitchSpread = 0.03f;

    /// <summary>A clip's faces are told by its poses.</summary>
    private static readonly Dictionary<string, HeroEventType> s_types =
        Enum.GetValues<HeroEventType>().Except([None, Face, FaceSecond]).ToDictionary(static type => type.ToString());

    /// <summary>
    /// Taken from a fresh hero's own command table, so a command added there is accepted here
    /// without a second list.
    /// </summary>
    private static readonly string[] s_commands = [.. new KyBattleHeroCustom().Commands().Keys];

    /// <summary>The model knows the cameras as bones, and effects that have been given a name.</summary>
    private readonly HashSet<string> _bones = [.. bones, "Camera", "BattleCamera"];
    /// <summary>
    /// The id given last. Ids start at 1 and run through all lists together, so no two events of a
    /// hero share one.
    /// </summary>
    private int _last;

    public KyBattleHeroAnimationParameter Events { get; } = Named(hero);

    public void Read(string clip, Mark mark)
    {
        var words = new MarkWords(mark);
        // Face and FaceSecond are missing from the table, so a mark that names one of them ends
        // here as an unknown event.
        if (!s_types.TryGetValue(words.Type, out HeroEventType type))
        {
            mark.Mistake($"no event \"{words.Type}\"{NearestName.Hint(words.Type, s_types.Keys)}");
            return;
        }
        // Each arm asks the words for the options it knows, which takes them out of the mark. An
        // Attack without a value has strength 1; types without an arm of their own become plain
        // triggers.
        TimelineEvent[] made = type switch
        {
            SE or HeroEventType.Voice => [Sound(words, type)],
            Effect or SkillEffect => [Shown(words)],
            Attack => [Blow(words, words.Value.Length > 0 ? words.Number(words.Value) : 1)],
            Skill or SpecialSkill or TitanAttack => SkillEffects(words),
            BoneScale or ClearBonseScale => [Scaled(words)],
            Custom => [Command(words)],
            _ => [Trigger(words)],
        };
        // Must come after the events are built: Flags treats every word still left as a flag, so
        // an option not yet asked for would be noted as a wrong one.
        uint flags = words.Flags();
        foreach (TimelineEvent one in made) Add(one, clip, mark.Frame, type).flag = flags;
    }

    /// <summary>
    /// Returns the same object that it has put into the list, so a caller may go on filling it, as
    /// Read does with the flags and EventMaker with the faces.
    /// </summary>
    public T Add<T>(T made, string clip, int frame, HeroEventType type) where T : TimelineEvent
    {
        (made.id, made.type) = (++_last, (int)type);
        (made.anim, made.time) = (clip, frame);
        // The event's class decides the list, not its type number. An event of a class beyond
        // these would get an id but land in no list.
        switch (made)
        {
            case HeroPosEvent placed: Events.m_posEvents.Add(placed); break;
            case HeroTrgEvent plain: Events.m_trgEvents.Add(plain); break;
            case HeroParamEvent withValues: Events.m_paramEvents.Add(withValues); break;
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

    /// <summary>
    /// A value here is a mistake, since a plain trigger has no field to keep it.
    /// </summary>
    private static HeroTrgEvent Trigger(MarkWords words)
    {
        if (words.Value.Length > 0) words.Mistake($"{words.Type} has no value");
        return new HeroTrgEvent();
    }

    /// <summary>
    /// The strength is passed in because its source differs: the mark's value for an Attack, the
    /// option "rate" for a skill.
    /// </summary>
    private static HeroAttackEvent Blow(MarkWords words, float strength)
    {
        var blow = new HeroAttackEvent { atk_rate = strength, atk_attr = (int)words.Choice<battle.ATK_ATTR>("attr", 0) };
        (blow.hero_custom_level, blow.hero_custom_level_condition) = words.Level();
        return blow;
    }

    /// <summary>
    /// Makes one event per number: "Skill" alone gives the indexes 1, 2 and 3, while "Skill=2,5"
    /// gives 2 and 5.
    /// </summary>
    private static HeroAttackEvent[] SkillEffects(MarkWords words)
    {
        // Read once and then cloned, because asking takes an option out of the mark: a second Blow
        // would find no "attr" or level and fall back to the usual values.
        HeroAttackEvent pattern = Blow(words, words.Number("rate", 1));
        IEnumerable<string> numbers =
            words.Value.Length > 0 ? words.Value.Split(',') : Enumerable.Range(1, MostEffects).Select(static number => $"{number}");
        return [.. numbers.Select(number =>
        {
            HeroAttackEvent one = pattern.Clone();
            // The limit is that of an action's blows, the larger of the two, since both kinds of
            // number share this field. Text that is no number leaves the index at 0, and the event
            // is still returned beside the mistake.
            if (!int.TryParse(number, out one.skill_index) || one.skill_index is < 1 or > MostBlows)
                words.Mistake($"\"{number}\" is no effect of a skill, 1 to {MostEffects}, and no blow of an action, 1 to {MostBlows}");
            return one;
        })];
    }

    /// <summary>
    /// Whole numbers are read as floats and then cut, so 2.7 in "ints" becomes 2. Missing lists
    /// become empty arrays.
    /// </summary>
    private static HeroParamEvent Command(MarkWords words)
    {
        if (!s_commands.Contains(words.Value)) words.Mistake($"no command \"{words.Value}\"{NearestName.Hint(words.Value, s_commands)}");
        return new HeroParamEvent
        {
            command = words.Value,
            s_param = words.List("texts"),
            i_param = Array.ConvertAll(words.Numbers("ints"), static number => (int)number),
            f_param = words.Numbers("floats"),
        };
    }

    /// <summary>
    /// The value is a bone and then its scale: "head:2" scales by 2 in all directions, "head:1,2,1"
    /// by one number each, and "head" alone by 1.
    /// </summary>
    private HeroParamEvent Scaled(MarkWords words)
    {
        string[] parts = words.Value.Split(':', ',');
        Vector3 scale = words.Vector(Array.ConvertAll(parts[1..], words.Number), 1);
        return new HeroParamEvent { s_param = [Bone(words, parts[0])], f_param = [scale.X, scale.Y, scale.Z] };
    }

    private HeroPosEvent Sound(MarkWords words, HeroEventType type)
    {
        // A value that names a group of phrases is stored as that group's number without a sound's
        // name, so it is not looked up among the sounds. Any other voice goes on below as a named
        // sound.
        if (type == HeroEventType.Voice && Phrase.GroupOf(words.Value) is { } group)
        {
            var voice = new HeroPosEvent { group_id = (int)group, is_attach = true };
            (voice.hero_custom_level, voice.hero_custom_level_condition) = words.Level();
            return voice;
        }
        HeroPosEvent sound = Placed(words, sounds, "sound");
        if (type == SE) sound.pitch = PitchSpread;
        return sound;
    }

    private HeroPosEvent Shown(MarkWords words)
    {
        HeroPosEvent effect = Placed(words, effects, "effect");
        effect.offset = words.Vector("at", 0);
        effect.offrot = words.Vector("turn", 0);
        effect.offscale = words.Vector("scale", 1);
        effect.attach_type = words.Choice("attach", HeroAttachType.All);
        effect.override_id = (int)words.Number("override", 0);
        effect.regist_bone_name = words.List("name").FirstOrDefault("");
        // From here on later marks may hang something on this effect by its name. Its own bone was
        // already checked in Placed, so it cannot hang on itself.
        _bones.Add(effect.regist_bone_name);
        return effect;
    }

    private HeroPosEvent Placed(MarkWords words, string[] known, string kind)
    {
        // The part after the first ":" is the bone: "hit:head" plays "hit" at "head".
        string[] place = words.Value.Split(':', 2);
        // Whoever lacks one of its own has that of all heroes.
        string name = place[0].Replace("{hero}", hero);
        // The hero's own name comes first: for a hero "ana", "{hero}_hit" is "ana_hit" if that is
        // known, else "hero_hit" if that is. If neither is, the own name stays and is the one
        // checked next.
        if (!known.Contains(name) && place[0].Replace("{hero}", "hero") is var common && known.Contains(common)) name = common;
        // "{variation}" stays in the stored name; for the check it counts as "00", so
        // "step_{variation}" passes if "step_00" is known.
        if (!known.Contains(name.Replace("{variation}", "00"))) words.Mistake($"no {kind} \"{name}\"{NearestName.Hint(name, known)}");

        var placed = new HeroPosEvent { name = name, is_attach = words.Has("Follow"), quality_level = EQualityLevel.Lv1 };
        if (place.Length > 1) placed.base_bone = Bone(words, place[1]);
        (placed.hero_custom_level, placed.hero_custom_level_condition) = words.Level();
        return placed;
    }

    private string Bone(MarkWords words, string name)
    {
        if (!_bones.Contains(name)) words.Mistake($"no bone \"{name}\"{NearestName.Hint(name, _bones)}");
        return name;
    }
}

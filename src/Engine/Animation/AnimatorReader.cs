/*
 * Turns the text of an animation file into an AnimatorGraph, or throws one FormatException that
 * lists the mistakes. Read takes the lines twice: first the parameters, then each layer with its
 * states and after them its transitions, so a name may be used above the line that declares it.
 * Every mistake goes through Report into _errors, and the method that found it carries on with a
 * harmless value; such values never get out, because Read builds the graph only when _errors is
 * empty. Parameters and clip names gather in lists for the whole file, and states refer to them by
 * place. The lists are not cleared, so an instance reads one text.
 */
using System.Globalization;
using System.Runtime.Loader;

namespace Engine;

/// <summary>Reads animation files. It goes on after a mistake, so that all are reported at once.</summary>
internal sealed class AnimatorReader(string file)
{
    /// <summary>
    /// The order must be that of ParameterKind: a place in this array is cast to the enum, and the
    /// enum indexes it for messages.
    /// </summary>
    private static readonly string[] s_kinds = ["float", "int", "bool", "trigger"];
    private static readonly string[] s_stateWords = ["clip", "blend", "loop", "speed", "tag", "behaviour"];

    private readonly List<SourceError> _errors = [];
    private readonly List<AnimatorParameter> _parameters = [];
    private readonly List<string> _clips = [];

    public AnimatorGraph Read(string text)
    {
        // Made into a list because the lines are walked twice; AnimatorLines.Read reports while it
        // is enumerated, so a second enumeration would report its errors again.
        List<(int Level, List<AnimatorWord> Words)> lines = [.. AnimatorLines.Read(text, Report)];
        foreach ((int level, List<AnimatorWord> words) in lines)
            if (level == 0 && words[0].Text != "layer") ReadParameters(words);
        var layers = new List<AnimatorLayer>();
        for (int i = 0; i < lines.Count;)
        {
            int first = i++;
            while (i < lines.Count && lines[i].Level > 0) i++;
            if (lines[first].Level > 0) Report(lines[first].Words[0], "belongs to no layer");
            else if (lines[first].Words[0].Text == "layer") layers.Add(ReadLayer(lines[first].Words, lines[(first + 1)..i]));
            else if (i > first + 1) Report(lines[first + 1].Words[0], "belongs to no layer");
        }
        if (layers.Count == 0) Report(new AnimatorWord("", 1, 1), "there is no layer");
        if (_errors.Count == 0) return new AnimatorGraph([.. _parameters], [.. layers], [.. _clips]);
        // Parameters are read before layers, so errors are not found in the order of the lines.
        _errors.Sort(SourceError.Compare);
        throw new FormatException(string.Join('\n', _errors));
    }

    private void ReadParameters(List<AnimatorWord> words)
    {
        int kind = Array.IndexOf(s_kinds, words[0].Text);
        if (kind < 0)
        {
            Report(words[0], $"\"{words[0].Text}\" is neither a kind of parameter nor \"layer\"{NearestName.Hint(words[0].Text, [.. s_kinds, "layer"])}");
            return;
        }
        foreach (AnimatorWord word in words.Skip(1))
        {
            AnimatorWord[] parts = [.. word.Split('=')];
            // A parameter without "=" starts at 0; kind 2 is bool and takes true or false, the
            // others a number. "float pace=1.5 lean" makes pace with 1.5 and lean with 0.
            float start = parts.Length == 1 ? 0 : kind == 2 ? Truth(parts[1]) : Number(parts[1]);
            if (_parameters.Exists(p => p.Name == parts[0].Text)) Report(word, $"the parameter \"{parts[0].Text}\" is there twice");
            else _parameters.Add(new AnimatorParameter(parts[0].Text, (ParameterKind)kind, start));
        }
    }

    private AnimatorLayer ReadLayer(List<AnimatorWord> head, List<(int Level, List<AnimatorWord> Words)> lines)
    {
        if (head.Count < 2) Report(head[0], "the layer has no name");
        float weight = 1;
        bool isAdditive = false;
        string[] mask = [];
        // The word after "layer" is the name, so options begin with the third word.
        foreach (AnimatorWord word in head.Skip(2))
        {
            if (word.Has("weight", out AnimatorWord value)) weight = Number(value);
            else if (word.Has("mask", out value)) mask = value.Text.Split(',');
            else if (word.Text == "additive") isAdditive = true;
            else Report(word, $"a layer has no \"{word.Text}\"{NearestName.Hint(word.Text.Split('=')[0], ["weight", "mask", "additive"])}");
        }
        var layer = new AnimatorLayer { Name = head.Count > 1 ? head[1].Text : "", Weight = weight, IsAdditive = isAdditive, Mask = mask };
        var states = new List<AnimatorState>();
        foreach ((int level, List<AnimatorWord> words) in lines)
        {
            // Deeper lines and those from any state wait for ReadTransitions, which needs the
            // complete list of states.
            if (level != 1 || IsFromAny(words)) continue;
            if (states.Exists(s => s.Name == words[0].Text))
                Report(words[0], $"the state \"{words[0].Text}\" is there twice in this layer");
            // A state with a repeated name is added all the same: ReadTransitions counts state
            // lines to find the state, and leaving one out would shift all that follow.
            states.Add(ReadState(words));
        }
        if (states.Count == 0) Report(head[0], "the layer has no state");
        // Must come before ReadTransitions, which looks up targets in layer.States and fills in
        // the transitions of these same objects.
        layer.States = [.. states];
        ReadTransitions(layer, lines);
        return layer;
    }

    private AnimatorState ReadState(List<AnimatorWord> words)
    {
        var clips = new List<int>();
        var points = new List<Vector2?>();
        AnimatorWord[] blend = [];
        bool loops = false;
        string tag = "";
        (float Factor, int Parameter) speed = (1, -1);
        Type[] behaviours = [];
        // Order matters for blends: a bare word counts as a clip only once blend= has been read,
        // as in "Move blend=pace idle@0 run@1". The word "loop" is still the flag there, not a
        // clip.
        foreach (AnimatorWord word in words.Skip(1))
        {
            if (word.Has("clip", out AnimatorWord value)) AddClip(value);
            else if (word.Has("blend", out value)) blend = [.. value.Split(',')];
            else if (word.Has("speed", out value)) speed = Speed(value);
            else if (word.Has("tag", out value)) tag = value.Text;
            else if (word.Has("behaviour", out value)) behaviours = [.. value.Split(',').Select(Behaviour).OfType<Type>()];
            else if (word.Text == "loop") loops = true;
            else if (blend.Length > 0 && !word.Text.Contains('=')) AddClip(word);
            else Report(word, $"a state has no \"{word.Text}\"{NearestName.Hint(word.Text.Split('=')[0], s_stateWords)}");
        }
        if (blend.Length > 2) Report(blend[2], "a state is blended by one or two parameters");
        if (blend.Length > 0 && clips.Count < 2) Report(blend[0], "a blend needs two clips or more");
        if (blend.Length == 0 && clips.Count > 1) Report(words[0], "several clips need blend=PARAMETER");
        return new AnimatorState
        {
            Name = words[0].Text,
            NameHash = Animator.StringToHash(words[0].Text),
            Tag = tag,
            TagHash = tag.Length == 0 ? 0 : Animator.StringToHash(tag),
            Loops = loops,
            Speed = speed.Factor,
            SpeedParameter = speed.Parameter,
            Clips = [.. clips],
            Behaviours = behaviours,
            BlendParameters = [.. blend.Take(2).Select(p => Parameter(p, ParameterKind.Float))],
            BlendPoints = blend.Length == 0 ? [] : Points(words[0], points, blend.Length),
        };

        // Adds to clips and points together, so that a clip and its point share an index. The clip
        // is stored as its place in the file-wide name list, where a name used by several states
        // or layers stands once.
        void AddClip(AnimatorWord word)
        {
            AnimatorWord[] parts = [.. word.Split('@')];
            // Null marks a clip without "@", which lets Points tell a missing point from one at
            // zero.
            points.Add(parts.Length == 1 ? null : Point(parts[1]));
            if (!_clips.Contains(parts[0].Text)) _clips.Add(parts[0].Text);
            clips.Add(_clips.IndexOf(parts[0].Text));
        }
    }

    /// <summary>Without points of their own, clips stand from 0 to 1, or ahead, behind, left and right.</summary>
    private Vector2[] Points(AnimatorWord state, List<Vector2?> given, int parameters)
    {
        if (given.TrueForAll(static p => p is not null)) return [.. given.Select(static p => p!.Value)];
        if (given.Exists(static p => p is not null)) Report(state, "either all clips of a blend have a point or none");
        // Spreads the clips evenly: three stand at 0, 0.5 and 1. The lower bound of 1 keeps a
        // single clip from dividing 0 by 0.
        if (parameters == 1) return [.. given.Select((_, i) => new Vector2(i / MathF.Max(1, given.Count - 1), 0))];
        // The first parameter runs from behind (-1) to ahead (1), the second from left (-1) to
        // right (1). Clips take these points in the order they are written, the fifth being rest.
        Vector2[] around = [new(1, 0), new(-1, 0), new(0, -1), new(0, 1), new(0, 0)];
        if (given.Count is 4 or 5) return around[..given.Count];
        Report(state, "only four clips (ahead, behind, left, right) or five (and at rest) find their points alone: write them as clip@1,0");
        // Still one point for each clip, so the lengths agree.
        return new Vector2[given.Count];
    }

    private void ReadTransitions(AnimatorLayer layer, List<(int Level, List<AnimatorWord> Words)> lines)
    {
        var any = new List<AnimatorTransition>();
        var own = new List<AnimatorTransition>();
        // Counts state lines just as ReadLayer did, which makes it the index into layer.States; -1
        // means that no state has come yet.
        int state = -1;
        foreach ((int level, List<AnimatorWord> words) in lines)
        {
            // A line from any state leaves the current state as it is, so "->" lines below it
            // still go to the state above.
            if (level == 1 && IsFromAny(words)) any.Add(ReadTransition(words, 2, layer, true));
            else if (level == 1)
            {
                // The transitions gathered so far belong to the state before this line; the last
                // state gets its own after the loop.
                if (state >= 0) layer.States[state].Transitions = [.. own];
                own.Clear();
                state++;
            }
            else if (level == 2 && words[0].Text == "->" && state >= 0) own.Add(ReadTransition(words, 1, layer, false));
            else Report(words[0], "a transition is wanted here: -> STATE when CONDITION over SECONDS");
        }
        if (state >= 0) layer.States[state].Transitions = [.. own];
        layer.AnyTransitions = [.. any];
    }

    /// <summary>
    /// Here at is the place of the target's name: 1 in "-&gt; Run", 2 in "any -&gt; Run". Behind it
    /// come keywords, each but "again" followed by one word. "-&gt; Run when pace&gt;0.5 over 0.2"
    /// gives one condition, no exit time and a fade of 0.2 seconds.
    /// </summary>
    private AnimatorTransition ReadTransition(List<AnimatorWord> words, int at, AnimatorLayer layer, bool isFromAny)
    {
        int target = -1;
        if (at == words.Count) Report(words[^1], "the transition leads nowhere");
        else
        {
            AnimatorWord name = words[at++];
            target = Array.FindIndex(layer.States, s => s.Name == name.Text);
            if (target < 0)
                Report(name,
                    $"the layer has no state \"{name.Text}\"{NearestName.Hint(name.Text, layer.States.Select(static s => s.Name))}");
        }
        var conditions = new List<AnimatorCondition>();
        float? exit = null;
        float duration = 0;
        bool canRepeat = false;
        while (at < words.Count)
        {
            AnimatorWord word = words[at++];
            if (word.Text == "again" && isFromAny) canRepeat = true;
            else if (word.Text is not ("when" or "and" or "after" or "over"))
                Report(word,
                    $"a transition has no \"{word.Text}\"{NearestName.Hint(word.Text, ["when", "and", "after", "over", "again"])}");
            else if (at == words.Count) Report(word, $"something is missing behind \"{word.Text}\"");
            else if (word.Text == "after") exit = Number(words[at++]);
            else if (word.Text == "over") duration = Number(words[at++]);
            else conditions.Add(Condition(words[at++]));
        }
        // With neither a condition nor "after", the state plays one full pass first: "-> Idle over
        // 0.1" leaves at exit time 1. From any state this is an error instead.
        if (conditions.Count == 0 && exit is null)
        {
            exit = 1;
            if (isFromAny) Report(words[0], "a transition from any state needs a condition");
        }
        // An unknown target has been reported already; 0 merely keeps the index from being
        // negative.
        return new AnimatorTransition(Math.Max(0, target), [.. conditions], exit, duration, isFromAny, canRepeat);
    }

    private AnimatorCondition Condition(AnimatorWord word)
    {
        // A word can be empty when the file has "" in quotes; the blank keeps text[0] and the
        // search from the second character within range.
        string text = word.Text.Length > 0 ? word.Text : " ";
        // The search skips the first character so that a leading "!" is not taken for a
        // comparison. Adding 1 restores the place in text and turns "not found" into 0. In
        // "pace>=0.5" at is 4 and length 2, so the number starts at 6; "!grounded" gives 0 and is
        // read as a flag.
        int at = text.AsSpan(1).IndexOfAny("=<>!") + 1;
        if (at == 0)
        {
            bool isNot = text[0] == '!';
            AnimatorWord name = isNot ? word with { Text = text[1..], Column = word.Column + 1 } : word;
            int flag = Parameter(name, null);
            if (isNot && _parameters[flag].Kind == ParameterKind.Trigger) Report(name, "a trigger cannot be asked whether it is not set");
            if (_parameters[flag].Kind is ParameterKind.Float or ParameterKind.Int)
                Report(name, $"\"{name.Text}\" is a number: compare it, as in {name.Text}>0");
            return new AnimatorCondition(flag, isNot ? ConditionTest.IsNotSet : ConditionTest.IsSet, 0);
        }
        int length = at + 1 < text.Length && text[at + 1] == '=' ? 2 : 1;
        int parameter = Parameter(word with { Text = text[..at] }, null);
        if (_parameters[parameter].Kind is ParameterKind.Bool or ParameterKind.Trigger)
            Report(word, $"\"{text[..at]}\" is set or not: write it alone, or with ! in front");
        ConditionTest test = text.Substring(at, length) switch
        {
            "=" or "==" => ConditionTest.Equal,
            "!=" => ConditionTest.NotEqual,
            ">" => ConditionTest.Greater,
            "<" => ConditionTest.Less,
            ">=" => ConditionTest.GreaterOrEqual,
            "<=" => ConditionTest.LessOrEqual,
            _ => ConditionTest.IsSet,
        };
        if (test == ConditionTest.IsSet) Report(word, "numbers are compared by = != < > <= >=");
        return new AnimatorCondition(parameter, test,
            Number(word with { Text = text[(at + length)..], Column = word.Column + at + length }));
    }

    /// <summary>The place of a parameter; of the first one, with a report, when there is none that fits.</summary>
    private int Parameter(AnimatorWord name, ParameterKind? kind)
    {
        int index = _parameters.FindIndex(p => p.Name == name.Text);
        if (index < 0)
            Report(name, $"there is no parameter \"{name.Text}\"{NearestName.Hint(name.Text, _parameters.Select(static p => p.Name))}");
        else if (kind is not null && _parameters[index].Kind != kind) Report(name, $"\"{name.Text}\" is no {s_kinds[(int)kind]}");
        // Callers index _parameters with the result at once, so the list must not be empty. This
        // happens only after a report, so the nameless parameter never reaches a graph.
        if (_parameters.Count == 0) _parameters.Add(new AnimatorParameter("", ParameterKind.Bool, 0));
        return Math.Max(0, index);
    }

    private (float, int) Speed(AnimatorWord word)
    {
        // "1.5*pace" gives factor 1.5 and the place of pace, "pace" factor 1 and its place, "2"
        // factor 2 and -1 for no parameter. Without "*", a first letter decides between name and
        // number.
        AnimatorWord[] parts = [.. word.Split('*')];
        if (parts.Length == 2) return (Number(parts[0]), Parameter(parts[1], ParameterKind.Float));
        return char.IsAsciiLetter(word.Text.FirstOrDefault()) ? (1, Parameter(word, ParameterKind.Float)) : (Number(word), -1);
    }

    private Type? Behaviour(AnimatorWord name)
    {
        // Looks only in assemblies of the engine's own load context. The name must be the full one
        // in exact case; StateBehaviour itself and abstract classes do not count. ReadState drops
        // the null of a failed search.
        foreach (System.Reflection.Assembly assembly in AssemblyLoadContext.GetLoadContext(typeof(Animator).Assembly)!.Assemblies)
            if (assembly.GetType(name.Text) is { IsAbstract: false } type && type.IsSubclassOf(typeof(StateBehaviour))) return type;
        Report(name, $"there is no state behaviour \"{name.Text}\"; its namespace stands in front");
        return null;
    }

    private Vector2 Point(AnimatorWord word)
    {
        AnimatorWord[] parts = [.. word.Split(',')];
        // A single number is a point on the first axis: "1" becomes (1, 0).
        return new Vector2(Number(parts[0]), parts.Length > 1 ? Number(parts[1]) : 0);
    }

    private float Truth(AnimatorWord word)
    {
        if (word.Text is not ("true" or "false")) Report(word, $"\"{word.Text}\" is neither true nor false");
        return word.Text == "true" ? 1 : 0;
    }

    private float Number(AnimatorWord word)
    {
        // The invariant culture makes "0.5" mean the same on every machine. Signs and exponents
        // such as 1e-3 pass; infinity, NaN and numbers too large for a float are refused.
        if (float.TryParse(word.Text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number))
            return number;
        Report(word, $"\"{word.Text}\" is no number");
        return 0;
    }

    /// <summary>
    /// The arrow is part of the test, so a state may itself be called "any".
    /// </summary>
    private static bool IsFromAny(List<AnimatorWord> words) => words.Count > 1 && words[0].Text == "any" && words[1].Text == "->";
    private void Report(AnimatorWord at, string text) => _errors.Add(new SourceError(file, at.Line, at.Column, text));
}

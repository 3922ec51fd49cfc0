/*
 * Turns an outline into live objects in one pass: first the variables, then, from the branch
 * "Main" down, the tree of tasks. Build picks the kind of task from a line's words and comes back
 * to itself through With, Around and Use for what stands below, after or elsewhere. Operands
 * become shared variable objects that tasks hold by reference, so tasks bound to one name see each
 * other's writes. A mistake in the text does not end the pass: it is added to Mistakes, and a
 * failing task or a fresh variable takes the place.
 */
using System.Reflection;
using Line = Engine.BehaviorOutline.Line;

namespace Engine;

/// <summary>Makes one running tree's variables and tasks out of an outline, and notes what is wrong with it.</summary>
internal sealed class BehaviorBuilder
{
    private const string MainBranch = "Main";

    /// <summary>
    /// Whole numbers are compared as floats too, so 16777217 and 16777216 count as equal.
    /// </summary>
    private static readonly Dictionary<string, Func<float, float, bool>> s_relations = new()
    {
        ["<"] = static (a, b) => a < b,
        ["<="] = static (a, b) => a <= b,
        ["=="] = static (a, b) => a == b,
        ["!="] = static (a, b) => a != b,
        [">="] = static (a, b) => a >= b,
        [">"] = static (a, b) => a > b,
    };

    private readonly BehaviorOutline _outline;
    /// <summary>
    /// The branches being expanded at this moment, not those used so far.
    /// </summary>
    private readonly HashSet<string> _openBranches = [];

    public BehaviorBuilder(BehaviorOutline outline)
    {
        _outline = outline;
        // Variables come first, because tasks look them up while they are built and keep the
        // objects they find.
        foreach (Line line in outline.Declarations) Declare(line);
        Line first = outline.Declarations.Concat(outline.Branches.Values).FirstOrDefault() ?? new Line("", 1, 0, []);
        Root = Use(first, MainBranch);
    }

    public BehaviorTask Root { get; }
    /// <summary>
    /// Only OwnTask adds to it, so the tasks behind words such as "sequence" or "if" are absent,
    /// and BehaviorTree sends them no OnAwake, OnPause or OnReset.
    /// </summary>
    public List<BehaviorTask> Tasks { get; } = [];
    public Dictionary<string, SharedVariable> Variables { get; } = [];
    public List<SourceError> Mistakes { get; } = [];

    private void Declare(Line line)
    {
        Type? type = line.Words[0] switch
        {
            "int" => typeof(SharedInt),
            "float" => typeof(SharedFloat),
            "bool" => typeof(SharedBool),
            var name => ComponentTypes.FindByName(name, typeof(SharedVariable)),
        };
        if (type is null)
        {
            Mistakes.Add(line.Mistake($"\"{line.Words[0]}\" is neither \"branch\" nor a type of variable"));
            return;
        }
        // For "int a b=3", a holds 0 and b holds 3. Only the first "=" splits, and a later
        // declaration of a name replaces the earlier.
        foreach (string[] halves in line.Words.Skip(1).Select(static word => word.Split('=', 2)))
            Variables[halves[0]] = halves.Length == 1 ? New(type) : Constant(line, type, halves[1]);
    }

    /// <summary>
    /// Builds the tasks anew at each use, so two uses of a branch share variables but not their
    /// progress.
    /// </summary>
    private BehaviorTask Use(Line from, string name)
    {
        if (!_outline.Branches.TryGetValue(name, out Line? branch))
            return Broken(from, $"there is no branch {name}{NearestName.Hint(name, _outline.Branches.Keys)}");
        // Without this, a branch that reaches itself, directly or through another, would recurse
        // without end.
        if (!_openBranches.Add(name)) return Broken(from, $"the branch {name} uses itself");
        BehaviorTask task = InSequence(branch.Children);
        // Closed again, so that a neighbouring line may use the same branch.
        _openBranches.Remove(name);
        return task;
    }

    /// <summary>
    /// No lines at all give an empty sequence, which succeeds at once.
    /// </summary>
    private BehaviorTask InSequence(List<Line> lines) => lines.Count == 1 ? Build(lines[0]) : With(new InTurn(TaskResult.Success), lines);

    /// <summary>
    /// The order of the arms matters: after those that take lines below, any other line with
    /// children is turned away, so the rest see leaves only. The number of words must fit as well:
    /// an "if" with an unknown sign passes every arm and is looked up by OwnTask as a task named
    /// "if".
    /// </summary>
    private BehaviorTask Build(Line line) => line.Words switch
    {
        ["sequence"] => With(new InTurn(TaskResult.Success), line.Children),
        ["select"] => With(new InTurn(TaskResult.Failure), line.Children),
        ["while"] => With(new GuardedSequence(), line.Children),
        ["random"] => With(new RandomSelector(), line.Children),
        ["parallel"] => With(new SideBySide(), line.Children),
        ["not", ..] => Around(new Inverter(), line, 1),
        ["try", ..] => Around(new Attempt(), line, 1),
        ["repeat", var times, ..] => Around(new Repeater(Number(line, times)), line, 2),
        ["cooldown", var seconds, ..] => Around(new Cooldown(Number(line, seconds)), line, 2),
        _ when line.Children.Count > 0 => Broken(line, $"nothing can stand below \"{line.Words[0]}\""),
        ["use", var name] => Use(line, name),
        ["chance", var probability] => new Chance(Number(line, probability)),
        ["if", var flag] => new NumberTest(Number(line, flag), s_relations["!="], (SharedFloat)0),
        ["if", var left, var sign, var right] when s_relations.TryGetValue(sign, out var relation) =>
            new NumberTest(Number(line, left), relation, Number(line, right)),
        ["set", var variable, var value] => new Assignment((SharedFloat)Variable(line, typeof(SharedFloat), variable), Number(line, value)),
        _ => OwnTask(line),
    };

    private Branch With(Branch branch, List<Line> children)
    {
        branch.Children = [.. children.Select(Build)];
        return branch;
    }

    /// <summary>The one child is the rest of the line, or else the lines below as a sequence.</summary>
    private Branch Around(Branch branch, Line line, int ownWords)
    {
        // The copied line keeps its place and the same Children list, so in "not repeat 3
        // sequence" the lines below end up under the sequence. Either way there is exactly one
        // child, which the wrapping tasks read as Children[0].
        branch.Children = [line.Words.Length > ownWords ? Build(line with { Words = line.Words[ownWords..] }) : InSequence(line.Children)];
        return branch;
    }

    /// <summary>A field that the line leaves out is bound to the variable of its own name, if there is one.</summary>
    private BehaviorTask OwnTask(Line line)
    {
        string name = line.Words[0];
        if (ComponentTypes.FindByName(name, typeof(BehaviorTask)) is not { IsPublic: true } type)
            return Broken(line, $"there is no task {name}{NearestName.Hint(name, ComponentTypes.NamesOf(typeof(BehaviorTask)))}");
        var task = (BehaviorTask)Activator.CreateInstance(type)!;
        FieldInfo[] fields = Array.FindAll(type.GetFields(), static field => field.FieldType.IsSubclassOf(typeof(SharedVariable)));
        foreach (FieldInfo field in fields)
        {
            // A variable must have exactly the field's type to be bound, and then it wins over a
            // default from the class. A field still null gets a variable marked None.
            if (Variables.GetValueOrDefault(field.Name) is { } same && same.GetType() == field.FieldType) field.SetValue(task, same);
            else if (field.GetValue(task) is null) field.SetValue(task, New(field.FieldType, isNone: true));
        }
        // Runs after the binding by name, so the line has the last word. A bare word counts as
        // "=true", which suits a SharedBool and is a mistake for a SharedFloat.
        foreach (string[] halves in line.Words.Skip(1).Select(static word => word.Split('=', 2)))
        {
            FieldInfo? field = Array.Find(fields, field => field.Name == halves[0]);
            if (field is null) Mistakes.Add(line.Mistake($"{name} has no field {halves[0]}{NearestName.Hint(halves[0], fields.Select(static f => f.Name))}"));
            else field.SetValue(task, Value(line, field.FieldType, halves.Length == 2 ? halves[1] : "true"));
        }
        Tasks.Add(task);
        return task;
    }

    /// <summary>
    /// Takes a "$" variable of any numeric kind as it is, where Value would insist on a
    /// SharedFloat; "$hp" may thus be an int.
    /// </summary>
    private ISharedNumber Number(Line line, string word) =>
        Variables.GetValueOrDefault(word.TrimStart('$')) is ISharedNumber number && word.StartsWith('$')
            ? number
            : (ISharedNumber)Value(line, typeof(SharedFloat), word);

    private SharedVariable Value(Line line, Type type, string word) =>
        word.StartsWith('$') ? Variable(line, type, word) : Constant(line, type, word);

    /// <summary>
    /// The "$" is optional here, since "set" may name its target without it.
    /// </summary>
    private SharedVariable Variable(Line line, Type type, string word)
    {
        string name = word.TrimStart('$');
        SharedVariable? found = Variables.GetValueOrDefault(name);
        if (found?.GetType() == type) return found;
        Mistakes.Add(line.Mistake(found is null
            ? $"there is no variable {name}{NearestName.Hint(name, Variables.Keys)}"
            : $"{name} is a {found.GetType().Name}, and a {type.Name} is wanted"));
        return New(type);
    }

    /// <summary>
    /// Hands back the variable even when the word cannot be read, so that building goes on.
    /// </summary>
    private SharedVariable Constant(Line line, Type type, string word)
    {
        SharedVariable constant = New(type);
        if (!constant.TryRead(word)) Mistakes.Add(line.Mistake($"\"{word}\" is no value for a {type.Name}"));
        return constant;
    }

    private static SharedVariable New(Type type, bool isNone = false)
    {
        var variable = (SharedVariable)Activator.CreateInstance(type)!;
        variable.IsNone = isNone;
        return variable;
    }

    /// <summary>
    /// With no children, this InTurn falls through its loop and answers Failure at once.
    /// </summary>
    private InTurn Broken(Line line, string what)
    {
        Mistakes.Add(line.Mistake(what));
        return new InTurn(TaskResult.Failure);
    }
}

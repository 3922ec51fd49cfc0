/*
 * Runs small behavior trees written as text and compares the order in which their tasks begin,
 * tick and end. Start wraps the lines of a test in a fixed text with variables and branches,
 * parses it and enables the tree on a new object. While the stage steps, Tell tasks append to the
 * static Story, which Begin must empty before each test.
 */
using Engine.Testing;

namespace Engine.Tests;

/// <summary>Writes "N" into the tests' story for each of its ticks, "(" before it begins and ")" when it ends.</summary>
public sealed class Tell : ActionTask
{
#pragma warning disable CA1051 // A tree sets the fields of its tasks.
    /// <summary>
    /// An N that the tree's text leaves out takes the variable of the same name, so a bare Tell
    /// writes 7.
    /// </summary>
    public SharedInt N = null!, Ticks = 1;
    public SharedBool Fails = null!;
#pragma warning restore CA1051
    private int _ticks;

    /// <summary>
    /// Room for 10,000 characters lets tasks append without growing the buffer, on which the
    /// allocation test relies.
    /// </summary>
    internal static System.Text.StringBuilder Story { get; } = new(10_000);

    public override void OnStart()
    {
        // The same task object runs again and again, so its count must start anew.
        _ticks = 0;
        Story.Append('(');
    }

    public override TaskResult OnUpdate()
    {
        Story.Append(N.Value);
        return ++_ticks < Ticks.Value ? TaskResult.Running : Result(!Fails.Value);
    }

    public override void OnEnd() => Story.Append(')');
}

public sealed class BehaviorTreeTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        Tell.Story.Clear();
    }

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>A semicolon ends a line of the tree. A bar in the story ends a frame.</summary>
    [TestCase("Tell N=1;Tell N=2 Ticks=2;Tell N=3", "(1)(2|2)(3)|(1)(2|")]
    [TestCase("Tell N=1 Fails;Tell N=2", "(1)|(1)|(1)|")]
    [TestCase("select;  Tell N=1 Fails;  Tell N=2 Ticks=2;  Tell N=3", "(1)(2|2)|(1)(2|")]
    [TestCase("not Tell N=1 Fails;try Tell N=2 Fails;not Tell N=3;Tell N=4", "(1)(2)(3)|(1)(2)(3)|(1)(2)(3)|")]
    [TestCase("parallel;  Tell N=1;  Tell N=2 Ticks=2;Tell N=3", "(1)(2|2)(3)|(1)(2|")]
    [TestCase("parallel;  Tell N=1 Ticks=9;  Tell N=2 Ticks=2 Fails", "(1(2|12))|(1(2|")]
    [TestCase("repeat 2 Tell N=1;Tell N=2", "(1)|(1)(2)|(1)|")]
    [TestCase("select;  cooldown 0.05 Tell N=1;  Tell N=2", "(1)|(2)|(1)|")]
    [TestCase("select;  while;    if $Speed < 2;    set $Speed 2;    Tell N=1 Ticks=9;  Tell N=2", "(1|)(2)|(2)|")]
    [TestCase("select;  sequence;    if $Speed < 2;    set $Speed 2;    Tell N=1 Ticks=9;  Tell N=2", "(1|1|1|")]
    [TestCase("Tell;use Other", "(7)(9)|(7)(9)|(7)(9)|")]
    public void Branches_run_their_tasks_in_order(string main, string story)
    {
        // A finished tree begins again on the next frame. In the first case task 2 needs two
        // ticks, so the bar falls between them; task 3 follows in frame 2, and frame 3 starts over
        // at 1.
        Start(main);
        // With while, the condition is checked on each frame: Speed is 2 by frame 2, so task 1 is
        // ended early and 2 runs. With sequence it is not checked again, and 1 goes on.
        for (int frame = 0; frame < 3; frame++)
        {
            _stage.Step();
            Tell.Story.Append('|');
        }
        Assert.That(Tell.Story.ToString(), Is.EqualTo(story));
    }

    [Test]
    public void A_cooldown_is_no_shorter_in_a_faster_game()
    {
        Time.Scale = 4;
        Start("cooldown 1 Tell N=1");
        // 28 steps fall short of one second and 32 pass it. Counted in game time at scale 4, the
        // cooldown would be over after about a quarter of the steps.
        _stage.Step(28);
        Assert.That(Tell.Story.ToString(), Is.EqualTo("(1)"));
        _stage.Step(4);
        Assert.That(Tell.Story.ToString(), Is.EqualTo("(1)(1)"));
    }

    [Test]
    public void A_tree_that_is_stopped_ends_its_task_and_begins_from_the_top_with_the_variables_that_it_is_given()
    {
        BehaviorTree tree = Start("Tell;Tell N=2 Ticks=9");
        _stage.Step();
        tree.DisableBehavior();
        tree.SetVariableValue("N", 5);
        _stage.Step();
        tree.EnableBehavior();
        _stage.Step();
        Assert.That(Tell.Story.ToString(), Is.EqualTo("(7)(2)(5)(2"));
    }

    [Test]
    public void Chance_takes_every_way_and_a_tick_allocates_nothing()
    {
        Start("random;  Tell N=1;  Tell N=2;while;  chance 0.5;  Tell N=3");
        // These frames warm the tree up; the 100 after them must not allocate.
        _stage.Step(10);
        long before = GC.GetAllocatedBytesForCurrentThread();
        _stage.Step(100);
        Assert.That(GC.GetAllocatedBytesForCurrentThread(), Is.EqualTo(before));
        // In 110 frames each digit is expected about 55 times, well inside the limits.
        Assert.That("123".Select(static n => Tell.Story.ToString().Count(c => c == n)), Is.All.InRange(20, 90));
    }

    [TestCase("Tel", "7: 3: there is no task Tel (Tell?)")]
    [TestCase("Tell Tics=1", "has no field Tics (Ticks?)")]
    [TestCase("Tell N=many", "\"many\" is no value")]
    [TestCase("Tell N=$Speed", "Speed is a SharedFloat")]
    [TestCase("if $Sped > 1", "no variable Sped (Speed?)")]
    [TestCase("use Main", "uses itself")]
    [TestCase("Tell;  Tell", "nothing can stand below")]
    public void A_mistake_is_told_with_its_line(string main, string mistake) =>
        Assert.That(() => Start(main), Throws.TypeOf<FormatException>().With.Message.Contains(mistake));

    private static BehaviorTree Start(string main)
    {
        // A semicolon becomes a new line with two blanks, and further blanks after it nest deeper.
        // Six lines precede main, hence the position 7: 3: in the message about Tel. The later
        // branch Other wins over the earlier one, so "use Other" tells 9, not 8.
        string text = "int N=7\nfloat Speed=1\nbranch Other\n  Tell N=8\n\nbranch Main\n  "
            + main.Replace(";", "\n  ")
            + "\nbranch Other\n  Tell N=9";
        BehaviorTree tree = new SceneObject("Tree").AddComponent<BehaviorTree>();
        tree.External = ExternalBehavior.Parse(text, "test.bt");
        tree.EnableBehavior();
        return tree;
    }
}

/*
 * Drives a state table through events and updates and compares the log of step calls with an
 * expected sequence. Build makes a fresh table for each test, with the rows A to B, A to itself
 * and B to C, and gives each of the three states four tasks that report to Tell. Tell writes to
 * the shared log and then runs the optional hook, through which a test fires events from inside a
 * step. TakeCalls reads the log and empties it, so each check sees what happened since the last
 * one.
 */
namespace Game.Tests;

/// <summary>State machines: where events lead, and in which order the states' tasks run.</summary>
public sealed class StateTableTests
{
    /// <summary>
    /// Exception and Ignore are not states to be entered; the table is constructed with them as its
    /// answers for an unknown event and for one that is to be ignored.
    /// </summary>
    private enum EState { Exception, Ignore, A, B, C }

    private enum EEvent { Next, Stay, Again, Other }

    private readonly List<string> _calls = [];
    private YbStateTableTask<EState, EEvent> _table = null!;

    /// <summary>Called with each step, such as "A.end"; it may fire events.</summary>
    private Action<string>? _inStep;

    [SetUp]
    public void Build()
    {
        _calls.Clear();
        _inStep = null;
        _table = new YbStateTableTask<EState, EEvent>(EState.Exception, EState.Ignore);
        // After the starting state come pairs of an event and the state it leads to.
        _table.RegistStateTransition(EState.A, EEvent.Next, EState.B, EEvent.Stay, EState.Ignore, EEvent.Again, EState.A);
        _table.RegistStateTransition(EState.B, EEvent.Next, EState.C);
        foreach (EState state in new[] { EState.A, EState.B, EState.C })
            _table.RegistStateTask(state, () => Tell($"{state}.init"), () => Tell($"{state}.start"), _ => Tell($"{state}.update"),
                () => Tell($"{state}.end"));
    }

    /// <summary>
    /// The call is logged before the hook runs, so steps caused by a nested event appear after the
    /// step that fired it.
    /// </summary>
    private void Tell(string call)
    {
        _calls.Add(call);
        _inStep?.Invoke(call);
    }

    private string TakeCalls()
    {
        string calls = string.Join(' ', _calls);
        _calls.Clear();
        return calls;
    }

    [Test]
    public void Tasks_run_in_their_order()
    {
        // Entering a state runs init at once, but start waits for the first Update, which then
        // goes on to update. A transition runs the old state's end and the new state's init
        // immediately.
        _table.SetInitialState(EState.A);
        _table.Update(0.1f);
        _table.Update(0.1f);
        Assert.That(_table.TransitionState(EEvent.Next), Is.EqualTo(EState.B));
        Assert.That(TakeCalls(), Is.EqualTo("A.init A.start A.update A.update A.end B.init"));
        _table.Update(0.1f);
        Assert.That(TakeCalls(), Is.EqualTo("B.start B.update"));
        Assert.That((_table.GetPrevState(), _table.GetCurrentState()), Is.EqualTo((EState.A, EState.B)));
    }

    /// <summary>
    /// The enums are private, so a public method cannot name them in its parameters; the values
    /// travel as objects and are cast back.
    /// </summary>
    [TestCase(EEvent.Stay, EState.Ignore)]
    [TestCase(EEvent.Other, EState.Exception)]
    public void Event_that_leads_nowhere_changes_nothing(object fired, object expected)
    {
        _table.SetInitialState(EState.A);
        TakeCalls();
        Assert.That(_table.TransitionState((EEvent)fired), Is.EqualTo(expected));
        Assert.That((TakeCalls(), _table.GetCurrentState(), _table.GetPrevState()), Is.EqualTo(("", EState.A, EState.Exception)));
    }

    [Test]
    public void State_that_leads_to_itself_begins_anew()
    {
        _table.SetInitialState(EState.A);
        _table.Update(0);
        _table.TransitionState(EEvent.Again);
        _table.Update(0);
        Assert.That(TakeCalls(), Is.EqualTo("A.init A.start A.update A.end A.init A.start A.update"));
    }

    [Test]
    public void Event_fired_by_an_end_step_has_the_last_word()
    {
        _table.SetInitialState(EState.A);
        // The table already stands in B when A.end runs, so the nested Next leads on to C. B is
        // passed over without its init, and the outer transition adds nothing more. JumpState then
        // reaches A although C has no row for it.
        _inStep = call => { if (call == "A.end") _table.TransitionState(EEvent.Next); };
        _table.TransitionState(EEvent.Next);
        _table.Update(0);
        _table.JumpState(EState.A);
        Assert.That(TakeCalls(), Is.EqualTo("A.init A.end C.init C.start C.update C.end A.init"));
    }

    [Test]
    public void State_that_its_own_start_step_enters_anew_starts_again()
    {
        _table.SetInitialState(EState.A);
        int starts = 0;
        // The counter lets the event fire on the first start alone; otherwise each new start would
        // enter the state again. Entering anew makes start due again, so the two updates yield a
        // single A.update.
        _inStep = call => { if (call == "A.start" && ++starts == 1) _table.TransitionState(EEvent.Again); };
        _table.Update(0);
        _table.Update(0);
        Assert.That(TakeCalls(), Is.EqualTo("A.init A.start A.end A.init A.start A.update"));
    }

    [Test]
    public void Wrong_rows_are_refused()
    {
        Assert.That(_table.RegistStateTransition(EState.C, EEvent.Next), Is.False);
        // The repeated event makes the call return false, yet the pair before it stays registered,
        // as the next line shows.
        Assert.That(_table.RegistStateTransition(EState.C, EEvent.Next, EState.A, EEvent.Next, EState.B), Is.False);
        Assert.That(_table.GetNextState(EState.C, EEvent.Next), Is.EqualTo(EState.A));
        // A state that already has its tasks takes no second set, even one of nulls.
        Assert.That(_table.RegistStateTask(EState.A, null, null, null, null), Is.False);
        _table.Dispose();
        Assert.That(_table.GetNextState(EState.C, EEvent.Next), Is.EqualTo(EState.Exception));
    }
}

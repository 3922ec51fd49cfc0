/*
 * Collects logged errors around each test of the assembly and turns the test's result into a
 * failure if any are left at its end.
 */
using Engine.Testing;
using NUnit.Framework.Interfaces;
using NUnit.Framework.Internal;

[assembly: Testing.FailOnLoggedErrors]

namespace Testing;

/// <summary>Fails every test that logs an error and does not take it from <see cref="LoggedErrors"/>.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
internal sealed class FailOnLoggedErrorsAttribute : Attribute, ITestAction
{
    public ActionTargets Targets => ActionTargets.Test;

    public void BeforeTest(ITest test) => LoggedErrors.Collect();

    public void AfterTest(ITest test)
    {
        // Errors that the test took itself are no longer here.
        List<LoggedErrors.Entry> errors = LoggedErrors.Take(static _ => true);
        if (errors.Count == 0) return;
        TestResult result = TestExecutionContext.CurrentContext.CurrentResult;
        // Keeps the message of a test that had already failed; without one, TrimStart removes the
        // leading line break. Equal entries appear once, and at most ten are listed.
        string message = $"{result.Message}\nLogged and not expected:\n{string.Join('\n', errors.Distinct().Take(10))}";
        result.SetResult(ResultState.Failure, message.TrimStart(), result.StackTrace);
    }
}

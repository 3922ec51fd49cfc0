namespace Servers.Tests.Clients;

/// <summary>Whole games fight each other over a bad network.</summary>
public sealed class OnlineBattleTests
{
    private static Nonsense? s_nonsense;

    [Test]
    public void Fuzz()
    {
        using var party = new Party();
        Client[] clients = party.Start("Anna", "Ben");
        var errors = new Dictionary<string, int>();
        party.OnError = e => { string k = string.Join('\n', e.Split('\n').Take(5)); errors[k] = errors.GetValueOrDefault(k) + 1; };
        party.Fight(clients, seconds: 120);
        clients[0].Do(static () => s_nonsense = new Nonsense(1));
        var watch = System.Diagnostics.Stopwatch.StartNew();
        for (int i = 0; i < 2500; i++)
        {
            clients[0].Do(static () => s_nonsense!.Send(40));
            var one = System.Diagnostics.Stopwatch.StartNew();
            party.Step();
            if (i % 250 == 0 || one.ElapsedMilliseconds > 1500) TestContext.Error.WriteLine($"{i} {watch.Elapsed} {one.ElapsedMilliseconds} {GC.GetTotalMemory(true) >> 20} " + clients[1].Ask(static () => { List<Transform> all = []; SceneObject.FindAll(all); return $"{all.Count} {WholeGame.IsFighting}"; }));
            if (watch.Elapsed.TotalSeconds > 60) break;
        }
        foreach ((string e, int n) in errors.OrderByDescending(p => p.Value).Take(14)) TestContext.Error.WriteLine($"{n} x {e}");
    }
}

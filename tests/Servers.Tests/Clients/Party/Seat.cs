using System.Diagnostics;

namespace Servers.Tests.Clients;

/// <summary>The inside of a <see cref="Client"/>: its world, and the walk that it is on.</summary>
internal static class Seat
{
    private const int Width = 540, Height = 960;

    private static Stage s_stage = null!;
    private static InputScript? s_walk;
    private static int s_walkFrame;

    public static int UserId => KyGameStatus.Instance.userId;

    /// <summary>Called before each frame.</summary>
    public static Action? Playing { get; set; }

    /// <summary>What the last frame has cost the main thread: in time, in work, and in garbage.</summary>
    public static (double Milliseconds, double Work, long Bytes) LastFrame { get; private set; }

    public static bool IsWalking => s_walk is not null;

    public static void Open(string dataFolder, PlainWires outside)
    {
        var wires = new Wires(outside);
        (Application.DataFolder, WebRequest.Transport, WebSocket.Transport, Datagrams.Transport) = (dataFolder, wires, wires, wires);
        KyLanguageDefine.languageId = KyLanguageDefine.Read("en")!.Value;
        s_stage = new Stage(Width, Height);
        LabelTexts.Register();
        Party.Addresses.Use();
    }

    public static void BeginWalk(string lines)
    {
        s_walk = InputScript.Parse(lines, LabelTexts.TextOf, UrlScheme.UrlSchemeReceiver.Receive);
        s_walkFrame = 0;
    }

    /// <returns>what went wrong in this frame</returns>
    public static string[] Step()
    {
        Playing?.Invoke();
        s_walk?.Feed(++s_walkFrame);
        (long start, double work, long bytes) =
            (Stopwatch.GetTimestamp(), ThreadWork.Milliseconds, GC.GetAllocatedBytesForCurrentThread() - Wires.Garbage);
        Loop.Step(Stage.Frame);
        Loop.EndFrame();
        LastFrame = (Stopwatch.GetElapsedTime(start).TotalMilliseconds, ThreadWork.Milliseconds - work,
            GC.GetAllocatedBytesForCurrentThread() - Wires.Garbage - bytes);
        if (s_walk?.Walk is { IsOver: true } walk)
        {
            s_walk = null;
            if (walk.Failure is { } failure) Log.Error($"{failure}\nThese could have been tapped:\n{Pressable()}");
        }
        return s_stage.Errors.Count == 0 ? [] : [.. LoggedErrors.Take(static _ => true).Select(static error => error.ToString())];
    }

    /// <summary>The monkey steps this world alone: the servers answer it, but their clock stands still.</summary>
    public static void LetMonkeyPlay(int seed, int actions, Func<SceneObject, bool> spares) =>
        new Monkey(s_stage, seed) { Spares = spares }.Play(actions);

    public static void Close() => s_stage.Dispose();

    public static string Pressable() => string.Join('\n', Engine.Ui.ShownObjects.Pressable().Select(Engine.Ui.ShownObjects.Describe));
}

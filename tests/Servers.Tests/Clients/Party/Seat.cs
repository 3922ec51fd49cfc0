using System.Diagnostics;

namespace Servers.Tests.Clients;

/// <summary>The inside of a <see cref="Client"/>: its world, and the walk that it is on.</summary>
internal static class Seat
{
    public const int Width = 540, Height = 960;

    private static Stage s_stage = null!;
    private static InputScript? s_walk;
    private static int s_walkFrame;

    public static int UserId => KyGameStatus.Instance.userId;

    /// <summary>Called before each frame.</summary>
    public static Action? Playing { get; set; }

    /// <summary>What the last frame has cost the main thread: in time, in work, and in garbage.</summary>
    public static (double Milliseconds, double Work, long Bytes) LastFrame { get; private set; }

    public static bool IsWalking => s_walk is not null;

    public static void Open(string dataFolder, PlainWires outside, int seed)
    {
        // The copy of the code may have served a former game.
        (Playing, s_walk, Wires.WebDelay) = (null, null, 0);

        var wires = new Wires(outside);
        (Application.DataFolder, WebRequest.Transport, WebSocket.Transport, Datagrams.Transport) = (dataFolder, wires, wires, wires);
        KyLanguageDefine.languageId = KyLanguageDefine.Read("en")!.Value;
        s_stage = new Stage(Width, Height);
        Randoms.Seed(seed);
        LabelTexts.Register();
        Party.Addresses.Use();
    }

    public static void BeginWalk(string lines)
    {
        s_walk = InputScript.Parse(lines, LabelTexts.TextOf, UrlScheme.UrlSchemeReceiver.Receive);
        s_walkFrame = 0;
    }

    /// <param name="frames">that have passed since the last picture</param>
    /// <returns>what went wrong meanwhile</returns>
    public static string[] Step(int frames)
    {
        Playing?.Invoke();
        s_walk?.Feed(++s_walkFrame);
        (long start, double work, long bytes) =
            (Stopwatch.GetTimestamp(), ThreadWork.Milliseconds, GC.GetAllocatedBytesForCurrentThread() - Wires.Garbage);
        Loop.StepInParts(frames * Stage.Frame);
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

    /// <summary>The monkey steps this world alone.</summary>
    /// <param name="stepped">after each frame; none: the servers answer, but their clock stands still</param>
    public static void LetMonkeyPlay(
        int seed, int actions, Func<SceneObject, bool> spares, Action? stepped = null, int patience = Monkey.UsualPatience)
    {
        s_stage.Stepped = stepped;
        try { new Monkey(s_stage, seed) { Spares = spares, Patience = patience }.Play(actions); }
        finally { s_stage.Stepped = null; }
    }

    /// <summary>From a sleep that no frame has counted.</summary>
    public static void WakeUp(double sleptSeconds)
    {
        Application.SetPaused(true);
        s_stage.Step();
        Application.SetPaused(false, sleptSeconds);
    }

    public static void Resize(int width, int height) => Input.Feed(new InputEvent(InputKind.Resize, X: width, Y: height));

    /// <summary>Some systems then tell of a window without any size.</summary>
    public static void Minimise()
    {
        Input.Feed(new InputEvent(InputKind.FocusLost));
        Resize(0, 0);
        s_stage.Step(60);
        Resize(Width, Height);
        Input.Feed(new InputEvent(InputKind.FocusGained));
    }

    public static void Close() => s_stage.Dispose();

    public static string Pressable() => string.Join('\n', Engine.Ui.ShownObjects.Pressable().Select(Engine.Ui.ShownObjects.Describe));
}

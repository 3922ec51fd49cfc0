using System.Runtime;
using Boot;
using Engine;
using Engine.Desktop;
using Vandrix;

TerminalWindow.Join();
Options options;
InputScript? input = null;
try
{
    options = Options.Parse(args);
    if (options.InputFile is { } file)
        input = InputScript.Parse(File.ReadAllText(file), LabelTexts.TextOf, UrlScheme.UrlSchemeReceiver.Receive);
}
catch (FormatException e)
{
    Console.Error.WriteLine(e.Message);
    Console.Error.WriteLine(Options.Usage);
    return 2;
}
if (options.WantsHelp)
{
    Console.WriteLine(Options.Usage);
    return 0;
}
if (!options.IsOffscreen)
    AppDomain.CurrentDomain.UnhandledException += static (_, e) =>
        TerminalWindow.Tell("Vandrix", StartWords.Of((Exception)e.ExceptionObject));
try
{
    if (options.DataFolder is { } data) Application.DataFolder = Path.GetFullPath(data);
    if (options.AccountsFolder is { } accounts) Zt.Orv.Local.LocalAccounts.SharedFolder = Path.GetFullPath(accounts);
    KyLanguageDefine.languageId = StartCheck.LanguageFor(options);
    StartCheck.Look(options);
    using var log = options.LogFile is { } logFile ? new LogFile(logFile) : null;

    // PERF: what the last start had to compile is compiled on another core, ahead of its first call.
    ProfileOptimization.SetProfileRoot(Application.TemporaryFolder);
    ProfileOptimization.StartProfile("start.profile");

    LabelTexts.Register();
    var settings = new GameSettings("Vandrix", options.Width, options.Height, options.IsOffscreen, options.Frames, input)
    {
        FitsScreen = !options.HasSize && options.Frames is null && input is null,
    };
    if (options.FrameSeconds is { } seconds) settings = settings with { SteppedFrame = seconds };
    Task<Servers.LocalServers?> starting = Task.Run(() => options.StartServers(settings.IsStepped));       // while the window opens
    using var game = new GameWindow(settings);
    using WalkWatch? walk = input?.Walk is { } lines ? new WalkWatch(lines, options.InputFile!) : null;
    if (walk is not null) game.Drawn += walk.Look;
    input?.Walk?.UseKeys(options.Taps, KeyCap.Of);
    using Servers.LocalServers? servers = starting.GetAwaiter().GetResult();
    Zt.Orv.Local.LocalPlatform.Accounts = servers?.Accounts;
    (options.Server ?? servers!.Addresses).Use();
    if (servers?.SteppedNetwork is { } network)
    {
        Datagrams.Transport = network;
        game.Drawn += () => servers.Step(Time.UnscaledDelta);
    }
    EntryPoint.RuntimeInitializeOnLoad();
    if (options.Seed is { } seed) Randoms.Seed(seed);
    using ContentWatch? watch = options.IsWatching ? new ContentWatch() : null;
    if (options.Scene is null) KyBootSceneManager.ShowSplashEarly();
    foreach (string link in options.Links) UrlScheme.UrlSchemeReceiver.Receive(link);
    Scenes.First = options.Scene ?? KySceneNameDefine.Main;
    if (options.Battle is { } battle)
        (battle with { Hero = options.Hero ?? battle.Hero, Cards = options.Cards, Seed = options.Seed, Arena = options.Arena }).Start();
    else if (options.Scene == DirectLounge.Scene) DirectLounge.Start();
    else if (options.Scene == KySceneNameDefine.StageMaker) DirectWorkshop.Start();
    else Scenes.Load(Scenes.First);
    if (options.FollowedFile is { } followed) game.Drawn += new LiveWalk(followed, Console.Out).Look;
    game.Run();
    if (options.Shot is { } shot && game.LastPicture != null) File.WriteAllBytes(shot, game.LastPicture.EncodePng());
    return walk?.Finish() ?? 0;
}
catch (MachineException e)
{
    Console.Error.WriteLine(e.Message);
    if (!options.IsOffscreen) TerminalWindow.Tell("Vandrix", StartWords.Of(e));
    return 1;
}

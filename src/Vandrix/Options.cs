using System.Globalization;
using System.Net.Sockets;
using Boot;
using Engine;
using Engine.Desktop;

namespace Vandrix;

/// <summary>What the command line asks for.</summary>
public sealed record Options
{
    public const string Usage = """
        usage: vandrix [options]
          --language en|zh English or Traditional Chinese, in place of "language" in settings.json
          --scene NAME     the scene to open in place of the home; Boot is the developers' start
          --link URL       a link of the game's own scheme, such as an invitation
          --battle trial|N begin in a trial, or in the hero's challenge N: 0, 1 and 2 are matches of rising level
          --arena NAME     where that match is played, such as st04, or harbour out of pieces
          --hero NAME      the hero of that battle (an00)
          --cards ID,ID    its deck: up to four card ids
          --seed N         the same number gives the same chances
          --size WxH       the picture's size in pixels (540x960, or what the screen has room for)
          --offscreen      draw without a window
          --frames N       run N frames on a stepped clock, then end
          --shot FILE.png  write the last frame's picture
          --input FILE     play touches, keys and typed text from a script; a walk ends the program (docs/walks.md)
          --taps finger|keyboard|pad
                           by what a walk presses what it taps (finger)
          --follow FILE    play the lines of a walk in real time, as they are written there
          --tutorial on|off
                           whether a new account begins with it; on, unless a script plays
          --veteran        a new account has a rank and gems that open every screen
          --crowded        a new account owns everything and finds hundreds of others, with the longest names and the largest numbers
          --clock TIME     what the servers' calendar says at the start, such as 2027-03-01T09:50, when the clock is stepped
          --data FOLDER    keep save, account and cache there
          --accounts FOLDER
                           use the accounts of the game that keeps its data there, as another device would
          --server HOST:PORT
                           use the servers that run there (see ./serve), and start none
          --log FILE       write the log there as well
          --watch          build anew what changes in the content folder while the game runs
          --help
        """;

    private static readonly string[] s_withValue =
        [
            "--language", "--scene", "--link", "--battle", "--arena", "--hero", "--cards", "--seed", "--size", "--frames", "--shot", "--input", "--taps",
            "--follow", "--tutorial", "--clock", "--data", "--accounts", "--server", "--log",
        ];

    public KyLanguageDefine.LanguageId? Language { get; init; }
    public string? Scene { get; init; }
    public IReadOnlyList<string> Links { get; init; } = [];
    public DirectBattle? Battle { get; init; }
    public string? Arena { get; init; }
    public string? Hero { get; init; }
    public IReadOnlyList<int> Cards { get; init; } = [];
    public int? Seed { get; init; }
    public int Width { get; init; } = 540;
    public int Height { get; init; } = 960;
    public bool HasSize { get; init; }
    public bool IsOffscreen { get; init; }
    public int? Frames { get; init; }
    public string? Shot { get; init; }
    public string? InputFile { get; init; }
    public InputDevice Taps { get; init; } = InputDevice.Touch;

    /// <summary>It need not be there yet.</summary>
    public string? FollowedFile { get; init; }
    public bool? HasTutorial { get; init; }
    public bool IsVeteran { get; init; }
    public bool IsCrowded { get; init; }
    public DateTimeOffset? Clock { get; init; }
    public string? DataFolder { get; init; }
    public string? AccountsFolder { get; init; }
    public ServerAddresses? Server { get; init; }
    public string? LogFile { get; init; }
    public bool IsWatching { get; init; }
    public bool WantsHelp { get; init; }

    /// <summary>Starts the program's own servers, which end with it, unless others are to be used.</summary>
    /// <returns>none where others are used</returns>
    /// <exception cref="MachineException">there are no free ports</exception>
    public Servers.LocalServers? StartServers(bool isStepped = false)
    {
        if (Server is not null) return null;
        try
        {
            return new Servers.LocalServers(
                dataFolder: AccountsFolder,
                hasTutorial: HasTutorial ?? InputFile is null,
                isStepped: isStepped,
                clock: Clock,
                hasVeterans: IsVeteran,
                isCrowded: IsCrowded);
        }
        catch (SocketException e)
        {
            throw new MachineException($"The game's own servers find no free ports on this machine. ({e.Message})", MachineNeed.Ports);
        }
    }

    /// <exception cref="FormatException">says what is wrong</exception>
    public static Options Parse(ReadOnlySpan<string> arguments)
    {
        var options = new Options();
        for (int i = 0; i < arguments.Length; i++)
        {
            string name = arguments[i];
            if (name == "--offscreen") { options = options with { IsOffscreen = true }; continue; }
            if (name == "--veteran") { options = options with { IsVeteran = true }; continue; }
            if (name == "--crowded") { options = options with { IsCrowded = true }; continue; }
            if (name == "--watch") { options = options with { IsWatching = true }; continue; }
            if (name is "--help" or "-h") { options = options with { WantsHelp = true }; continue; }
            if (!s_withValue.Contains(name)) throw new FormatException($"unknown option {name}");
            if (++i == arguments.Length || arguments[i].StartsWith("--", StringComparison.Ordinal))
                throw new FormatException($"{name} needs a value");
            options = options.With(name, arguments[i]);
        }
        return options;
    }

    private Options With(string name, string value)
    {
        switch (name)
        {
            case "--language":
                return this with
                {
                    Language = KyLanguageDefine.Read(value) ?? throw new FormatException($"--language wants en or zh, not {value}"),
                };
            case "--scene": return this with { Scene = value };
            case "--link": return this with { Links = [.. Links, value] };
            case "--battle":
                return this with
                {
                    Battle = new DirectBattle(value == "trial" ? null : Whole(name, value, KyMasterDataUtility.HERO_CHALLENGE_COUNT - 1)),
                };
            case "--arena": return this with { Arena = value };
            case "--hero": return this with { Hero = value };
            case "--cards": return this with { Cards = [.. value.Split(',').Select(card => Whole(name, card, int.MaxValue))] };
            case "--seed": return this with { Seed = Whole(name, value, int.MaxValue) };
            case "--size":
                string[] sides = value.Split('x');
                if (sides.Length != 2 || !Number(sides[0], 16, 8192, out int width) || !Number(sides[1], 16, 8192, out int height))
                    throw new FormatException($"--size wants two numbers from 16 to 8192, such as 540x960, not {value}");
                return this with { Width = width, Height = height, HasSize = true };
            case "--frames":
                if (!Number(value, 1, int.MaxValue, out int frames))
                    throw new FormatException($"--frames wants a number from 1 up, not {value}");
                return this with { Frames = frames };
            case "--shot":
                if (!value.EndsWith(".png", StringComparison.OrdinalIgnoreCase))
                    throw new FormatException($"--shot writes a .png, not {value}");
                if (!Directory.Exists(Path.GetDirectoryName(Path.GetFullPath(value))))
                    throw new FormatException($"--shot: there is no folder for {value}");
                return this with { Shot = value };
            case "--input":
                if (!File.Exists(value)) throw new FormatException($"--input: there is no file {value}");
                return this with { InputFile = value };
            case "--taps":
                return this with
                {
                    Taps = value switch
                    {
                        "finger" => InputDevice.Touch,
                        "keyboard" => InputDevice.Keyboard,
                        "pad" => InputDevice.Gamepad,
                        _ => throw new FormatException($"--taps wants finger, keyboard or pad, not {value}"),
                    },
                };
            case "--follow": return this with { FollowedFile = value };
            case "--tutorial":
                if (value is not ("on" or "off")) throw new FormatException($"--tutorial wants on or off, not {value}");
                return this with { HasTutorial = value == "on" };
            case "--clock":
                return this with
                {
                    Clock = DateTimeOffset.TryParse(value, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal,
                        out DateTimeOffset clock)
                        ? clock
                        : throw new FormatException($"--clock wants a time such as 2027-03-01T09:50, not {value}"),
                };
            case "--data": return this with { DataFolder = value };
            case "--accounts": return this with { AccountsFolder = value };
            case "--server":
                return this with
                {
                    Server = ServerAddresses.Read(value)
                        ?? throw new FormatException($"--server wants a host and a port, such as 127.0.0.1:1443, not {value}"),
                };
            default: return this with { LogFile = value };
        }
    }

    private static int Whole(string name, string text, int max) =>
        Number(text, 0, max, out int value) ? value : throw new FormatException($"{name} cannot use {text}");

    private static bool Number(string text, int min, int max, out int value) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out value) && value >= min && value <= max;
}

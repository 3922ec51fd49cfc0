using System.Net.Sockets;
using Boot;
using Engine;
using Engine.Desktop;

namespace Vandrix;

/// <summary>What the command line asks for.</summary>
public sealed partial record Options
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
          --frame SECONDS  how long each frame of a stepped clock lasts (0.033): 0.3 is a machine that is much too slow
          --shot FILE.png  write the last frame's picture
          --input FILE     play touches, keys and typed text from a script; a walk ends the program (docs/walks.md)
          --taps finger|keyboard|pad
                           by what a walk presses what it taps (finger)
          --follow FILE    play the lines of a walk in real time, as they are written there
          --tutorial on|off
                           whether a new account begins with it; on, unless a script plays
          --veteran        a new account has a rank and gems that open every screen
          --crowded        a new account owns everything and finds hundreds of others, with the longest names and the largest numbers
          --clock TIME     what the servers' calendar (UTC+9) says at the start, such as 2027-03-01T09:50, when the clock is stepped
          --data FOLDER    keep save, account and cache there
          --accounts FOLDER
                           use the accounts of the game that keeps its data there, as another device would
          --server HOST:PORT
                           use the servers that run there (see ./serve), and start none
          --log FILE       write the log there as well
          --watch          build anew what changes in the content folder while the game runs
          --help
        """;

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
    public float? FrameSeconds { get; init; }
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
}

using System.Globalization;
using Boot;
using Engine;
using Network.WebSocket;

namespace Vandrix;

// How the command line is read. A new option is a property, a line here and one in the usage.
public sealed partial record Options
{
    private static readonly Dictionary<string, Func<Options, Options>> s_switches = new()
    {
        ["--offscreen"] = static options => options with { IsOffscreen = true },
        ["--veteran"] = static options => options with { IsVeteran = true },
        ["--crowded"] = static options => options with { IsCrowded = true },
        ["--watch"] = static options => options with { IsWatching = true },
        ["--help"] = static options => options with { WantsHelp = true },
        ["-h"] = static options => options with { WantsHelp = true },
    };

    private static readonly Dictionary<string, Func<Options, string, Options>> s_withValue = new()
    {
        ["--language"] = static (options, value) => options with { Language = KyLanguageDefine.Read(value) ?? throw Wants("en or zh", value) },
        ["--scene"] = static (options, value) => options with { Scene = value },
        ["--link"] = static (options, value) => options with { Links = [.. options.Links, value] },
        ["--battle"] = static (options, value) => options with { Battle = new DirectBattle(ChallengeOf(value)) },
        ["--arena"] = static (options, value) => options with { Arena = value },
        ["--hero"] = static (options, value) => options with { Hero = value },
        ["--cards"] = static (options, value) => options with { Cards = [.. value.Split(',').Select(static card => Whole(card))] },
        ["--seed"] = static (options, value) => options with { Seed = Whole(value) },
        ["--size"] = static (options, value) => options.WithSize(value),
        ["--frames"] = static (options, value) =>
            options with { Frames = Number(value, 1, int.MaxValue, out int frames) ? frames : throw Wants("a number from 1 up", value) },
        ["--frame"] = static (options, value) => options with { FrameSeconds = SecondsOf(value) },
        ["--shot"] = static (options, value) => options with { Shot = PictureIn(value) },
        ["--input"] = static (options, value) =>
            options with { InputFile = File.Exists(value) ? value : throw new FormatException($"finds no file {value}") },
        ["--taps"] = static (options, value) => options with { Taps = DeviceOf(value) },
        ["--follow"] = static (options, value) => options with { FollowedFile = value },
        ["--tutorial"] = static (options, value) =>
            options with { HasTutorial = value is "on" or "off" ? value == "on" : throw Wants("on or off", value) },
        ["--clock"] = static (options, value) => options with { Clock = TimeOf(value) },
        ["--data"] = static (options, value) => options with { DataFolder = value },
        ["--accounts"] = static (options, value) => options with { AccountsFolder = value },
        ["--server"] = static (options, value) =>
            options with { Server = ServerAddresses.Read(value) ?? throw Wants("a host and a port, such as 127.0.0.1:1443", value) },
        ["--log"] = static (options, value) => options with { LogFile = value },
    };

    /// <exception cref="FormatException">says what is wrong</exception>
    public static Options Parse(ReadOnlySpan<string> arguments)
    {
        var options = new Options();
        for (int i = 0; i < arguments.Length; i++)
        {
            string name = arguments[i];
            if (s_switches.TryGetValue(name, out Func<Options, Options>? set))
            {
                options = set(options);
                continue;
            }
            if (!s_withValue.TryGetValue(name, out Func<Options, string, Options>? setTo))
                throw new FormatException($"unknown option {name}");
            if (++i == arguments.Length || arguments[i].StartsWith("--", StringComparison.Ordinal))
                throw new FormatException($"{name} needs a value");
            try
            {
                options = setTo(options, arguments[i]);
            }
            catch (FormatException e)
            {
                throw new FormatException($"{name} {e.Message}", e);
            }
        }
        return options;
    }

    private static FormatException Wants(string what, string value) => new($"wants {what}, not {value}");

    /// <returns>none for a trial</returns>
    private static int? ChallengeOf(string value) =>
        value == "trial" ? null : Whole(value, KyMasterDataUtility.HERO_CHALLENGE_COUNT - 1);

    private static string PictureIn(string file)
    {
        if (!file.EndsWith(".png", StringComparison.OrdinalIgnoreCase)) throw new FormatException($"writes a .png, not {file}");
        return Directory.Exists(Path.GetDirectoryName(Path.GetFullPath(file)))
            ? file
            : throw new FormatException($"finds no folder for {file}");
    }

    private static InputDevice DeviceOf(string value) => value switch
    {
        "finger" => InputDevice.Touch,
        "keyboard" => InputDevice.Keyboard,
        "pad" => InputDevice.Gamepad,
        _ => throw Wants("finger, keyboard or pad", value),
    };

    /// <summary>In the servers' zone, as the dates of the tables are, unless the value names another one.</summary>
    private static DateTimeOffset TimeOf(string value)
    {
        if (!DateTime.TryParse(value, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out DateTime time))
            throw Wants("a time such as 2027-03-01T09:50", value);
        return time.Kind == DateTimeKind.Unspecified ? new DateTimeOffset(time, ServerDateTime.Jst) : time;
    }

    private static float SecondsOf(string value) =>
        float.TryParse(value, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float seconds) && seconds is > 0 and <= 10
            ? seconds
            : throw Wants("seconds, such as 0.3", value);

    private static int Whole(string text, int max = int.MaxValue) =>
        Number(text, 0, max, out int value) ? value : throw new FormatException($"cannot use {text}");

    private static bool Number(string text, int min, int max, out int value) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out value) && value >= min && value <= max;

    private Options WithSize(string value)
    {
        string[] sides = value.Split('x');
        if (sides.Length != 2 || !Number(sides[0], 16, 8192, out int width) || !Number(sides[1], 16, 8192, out int height))
            throw Wants("two numbers from 16 to 8192, such as 540x960", value);
        return this with { Width = width, Height = height, HasSize = true };
    }
}

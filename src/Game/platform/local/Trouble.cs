using System.Globalization;
using static Vandrix.ORVResult.ORVResultCode;
using static Vandrix.ORVServiceProperties;

namespace Zt.Orv.Local;

/// <summary>
/// How the local platform is to fail: a text file with one order a line, read anew for each call, so that it can be changed while the
/// game runs. docs/login.md lists the orders.
/// </summary>
public sealed class Trouble
{
    internal const string Init = "init", Properties = "properties", Login = "login", Resume = "resume", Logout = "logout";
    internal const string Mapping = "mapping", Account = "account", Facebook = "facebook";
    internal const string Purchase = "purchase", Delivery = "delivery", Finish = "finish";
    private const string CodePrefix = "ORV_RESULT_CODE_", StatePrefix = "ORV_LAUNCHINGSTATE_";

    private static readonly Dictionary<string, int> s_codes = typeof(ORVResult.ORVResultCode).GetFields()
        .ToDictionary(
            static constant => constant.Name[CodePrefix.Length..],
            static constant => (int)constant.GetRawConstantValue()!,
            StringComparer.OrdinalIgnoreCase);

    private readonly Dictionary<string, int> m_failures = [];

    public static string FilePath => Path.Combine(LocalPlatform.Folder, "trouble.txt");

    internal ORVLaunchingState State { get; private set; }

    /// <summary>Seconds of real time before an answer.</summary>
    internal float Delay { get; private set; }

    internal ArTrouble Ar { get; private set; }

    /// <summary>No orders end the trouble.</summary>
    public static void Write(params string[] orders)
    {
        Directory.CreateDirectory(LocalPlatform.Folder);
        File.WriteAllLines(FilePath, orders);
    }

    /// <summary>Says each order in the log, since the file is easily forgotten.</summary>
    internal static Trouble Read()
    {
        var trouble = new Trouble();
        foreach (string line in ReadLines())
        {
            string order = line.Split('#')[0].Trim();
            if (order.Length == 0) continue;
            if (trouble.Take(order.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries)))
                Log.Warning($"{FilePath} orders \"{order}\".");
            else Log.Error($"{FilePath}: \"{order}\" is no order; docs/login.md lists them.");
        }
        return trouble;
    }

    internal static string NameOf(int code) => s_codes.FirstOrDefault(known => known.Value == code).Key ?? $"{code}";

    /// <summary>0 when the call is to succeed.</summary>
    internal int CodeOf(string call) => m_failures.GetValueOrDefault(call);

    private static string[] ReadLines()
    {
        try { return File.Exists(FilePath) ? File.ReadAllLines(FilePath) : []; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e);
            return [];
        }
    }

    private bool Take(string[] order)
    {
        switch (order)
        {
            case ["maintenance"]: State = ORVLaunchingState.ORV_LAUNCHINGSTATE_GAME_INSPECTION; break;
            case ["update"]: State = ORVLaunchingState.ORV_LAUNCHINGSTATE_CLIENT_VERSION_FAIL; break;
            case ["ban"]: Fail(ORV_RESULT_CODE_ID_WAS_BANNED, Login, Resume); break;
            case ["offline"]:
                Fail(ORV_RESULT_CODE_CONNECTION_FAIL, Properties, Logout, Mapping, Account, Facebook, Purchase, Delivery);
                break;
            case ["state", var name] when Enum.TryParse(
                char.IsAsciiDigit(name[0]) ? name : StatePrefix + name, ignoreCase: true, out ORVLaunchingState state):
                State = state;
                break;
            case ["ar", var name] when Enum.TryParse(name, ignoreCase: true, out ArTrouble ar): Ar = ar; break;
            case ["delay", var seconds] when float.TryParse(seconds, out float delay): Delay = delay; break;
            case [Init or Properties or Login or Resume or Logout or Mapping or Account or Facebook
                or Purchase or Delivery or Finish, var name]
                when TryReadCode(name, out int code):
                Fail(code, order[0]);
                break;
            default: return false;
        }
        return true;
    }

    private void Fail(int code, params string[] calls)
    {
        foreach (string call in calls) m_failures[call] = code;
    }

    private static bool TryReadCode(string text, out int code) =>
        s_codes.TryGetValue(text, out code)
            || (text.StartsWith("0x") ? int.TryParse(text[2..], NumberStyles.HexNumber, null, out code) : int.TryParse(text, out code));
}

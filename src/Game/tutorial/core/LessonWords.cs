using System.Text.RegularExpressions;

namespace Vandrix;

/// <summary>The texts of lessons. One that tells how to do something has a twin for keys and gamepad, whose id ends in _KEYS.</summary>
internal static partial class LessonWords
{
    /// <summary>In the twin, "{Dash}" stands for the key of that command and "{Stick}" for what steers.</summary>
    public static string Of(TEXT_ID_TUTORIAL id)
    {
        if (Input.Device == InputDevice.Touch || !Enum.TryParse($"{id}_KEYS", out TEXT_ID_TUTORIAL twin))
            return KyMasterDataText.GetText(id);
        return KeyName().Replace(KyMasterDataText.GetText(twin), static name => $"[{CapOf(name.Groups[1].Value)}]");
    }

    private static string CapOf(string name) => Enum.TryParse(name, out Command command) ? Bindings.NameOf(command) : Bindings.StickName;

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex KeyName();
}

namespace Engine;

/// <summary>Puts on an object what a short form such as `@MAIN.TX_OK` stands for.</summary>
/// <param name="text">without the leading sign</param>
/// <returns>null, or what is wrong with the text</returns>
public delegate string? ShortForm(SceneObject on, string text);

/// <summary>Arguments that begin with a sign of their own and add components in place of a value.</summary>
public static class ShortForms
{
    private static readonly Dictionary<char, ShortForm> s_all = [];

    /// <summary>Until somebody does, the argument is a plain text.</summary>
    public static void Register(char sign, ShortForm form) => s_all[sign] = form;

    internal static ShortForm? Find(ReadOnlySpan<char> argument) => s_all.GetValueOrDefault(argument[0]);
}

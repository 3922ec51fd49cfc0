using System.Runtime.CompilerServices;

namespace Vandrix;

/// <summary>The short form for labels in templates: `@MAIN.TX_OK` is a text of the tables, `@SYS.Error` a built-in one.</summary>
public static class LabelTexts
{
    private const string BuiltIn = "SYS";

    /// <summary>For programs that read templates before anything else of the game has run.</summary>
#pragma warning disable CA2255 // Templates are read by whoever loads this assembly: the game, tests, tools.
    [ModuleInitializer]
#pragma warning restore CA2255
    public static void Register() => ShortForms.Register('@', Put);

    /// <summary>The words for a short form; the form itself while they are not loaded, or when it names no text.</summary>
    public static string TextOf(string form)
    {
        if (form.TrimStart('@').Split('.') is not [var group, var name]) return form;
        if (group == BuiltIn) return Enum.TryParse(name, out SystemTextMaster.SystemTextId id) ? SystemTextMaster.GetText(id) : form;
        if (!Enum.TryParse(group, out TEXT_GROUP_INDEX index) || !KyMasterDataText.IsValid) return form;
        return KyMasterDataText.GetText(index, name.GetHashCodeCompatible()) is { Length: > 0 } text ? text : form;
    }

    private static string? Put(SceneObject on, string text)
    {
        if (text.Split('.') is not [var group, var name]) return $"@{text}: a text is written @GROUP.NAME";
        if (group == BuiltIn)
        {
            if (!Enum.TryParse(name, out SystemTextMaster.SystemTextId id) || !Enum.IsDefined(id))
                return $"there is no built-in text {name}";
            on.AddComponent<KyTextReplaceLocal>().m_textKey = id;
            return null;
        }
        if (!Enum.TryParse(group, out TEXT_GROUP_INDEX index) || index is < 0 or >= TEXT_GROUP_INDEX.MAX)
            return $"there is no group of texts {group}";
        int key = name.GetHashCodeCompatible();
        if (!Enum.IsDefined(IdsOf(index), key)) return $"{KyMasterDataText.s_GroupName[(int)index]}.csv has no text {name}";
        KyTextReplace replace = on.AddComponent<KyTextReplace>();
        (replace.m_textGroupIndex, replace.m_textKey) = (index, key);
        return null;
    }

    /// <summary>The enumeration that is made out of the group's texts.</summary>
    private static Type IdsOf(TEXT_GROUP_INDEX group) =>
        typeof(LabelTexts).Assembly.GetType(
            $"{nameof(Vandrix)}.TEXT_ID_{KyMasterDataText.s_GroupName[(int)group].ToUpperInvariant()}", throwOnError: true)!;
}

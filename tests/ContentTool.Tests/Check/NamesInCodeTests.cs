/*
 * Compares the strings in the game's compiled code with the files that exist, to find sounds,
 * effects and assets that code asks for and nobody made. It gathers the names of authored files,
 * built files and packages, sorts them, and looks up each string that looks like a cue or an asset
 * path. The built folder must have been filled by a build before this runs.
 */
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;

namespace Vandrix.ContentTool.Tests;

/// <summary>What the game's code asks for by name is there.</summary>
public sealed partial class NamesInCodeTests
{
    /// <summary>No assets: rules for effects that our heroes lack, orders in clips, tags, and an icon that no screen shows.</summary>
    private static readonly string[] s_others =
    [
        "fx_db00_special_01_table", "fx_db00_win_name", "fx_db00_coke_HS", "fx_db00_pizza_1piece", "fx_jn00_buf", "fx_reflect_invincible",
        "fx_sk00_special_02", "fx_skill_guard_", "fx_key_break", "MiniGame/Shooting/Hero/Bullet", "MiniGame/Shooting/Enemy/Bullet",
        "Icon/ui_ms_type_",
    ];

    /// <summary>Code puts many names together, so the beginning of one is enough.</summary>
    [Test]
    public void Every_sound_effect_and_asset_that_code_names_is_made()
    {
        string[] paths =
        [
            .. GameContent.Source.Files("", ""),
            .. Directory.GetFiles(GameContent.Built, "*", SearchOption.AllDirectories)
                .Select(static path => Path.GetRelativePath(GameContent.Built, path).Replace('\\', '/')),
        ];
        // Cuts the table into all its cells, so the other columns go in as well as the packages.
        string[] packages = [.. GameContent.Source.Text("bundles.csv").Split(',', '\n').Select(static package => package + "/")];
        // Cues are asked for without a folder, so bare file names are added. The order must be
        // ordinal, like the comparer of the binary search.
        string[] names =
            [.. paths.Concat(paths.Select(static path => Path.GetFileName(path))).Concat(packages).Order(StringComparer.Ordinal)];
        string[] folders =
            [.. paths.Where(static path => path.Contains('/')).Select(static path => path[..(path.IndexOf('/') + 1)]).Distinct()];
        // A path counts if it begins with a known top folder, such as "Fx/", and has no dot or
        // space. Except also drops repeated strings.
        string[] asked = [.. StringsOf(typeof(Vandrix.KyAudioManager).Assembly.Location)
            .Where(text => Cue().IsMatch(text) || (folders.Any(text.StartsWith) && AssetPath().IsMatch(text)))
            .Except(s_others)];
        // Guards against a search that finds next to nothing and would then pass.
        Assert.That(asked, Has.Length.GreaterThan(500));
        Assert.That(asked.Where(text => !IsBeginningOfAny(names, text)), Is.Empty);
    }

    /// <summary>
    /// In ordinal order, the names that begin with a text follow directly after the place of that
    /// text, so one look is enough.
    /// </summary>
    private static bool IsBeginningOfAny(string[] sorted, string text)
    {
        int place = Array.BinarySearch(sorted, text, StringComparer.Ordinal);
        // A missing text gives the complement of the next larger name's index. For "fx_hit" in
        // fx_a, fx_hit_01, fx_z that is ~1, and entry 1 begins with it. A text beyond the last
        // name gives the length, hence the test below.
        if (place < 0) place = ~place;
        return place < sorted.Length && sorted[place].StartsWith(text, StringComparison.Ordinal);
    }

    private static List<string> StringsOf(string assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly));
        MetadataReader metadata = file.GetMetadataReader();
        var strings = new List<string>();
        // The heap begins with an empty entry at offset 0, so reading starts at 1 and ends when
        // the next handle is nil.
        for (UserStringHandle next = MetadataTokens.UserStringHandle(1); !next.IsNil; next = metadata.GetNextHandle(next))
            strings.Add(metadata.GetUserString(next));
        return strings;
    }

    [GeneratedRegex("^(se|vo|bgm|fx)_[A-Za-z0-9_]+$")] private static partial Regex Cue();
    [GeneratedRegex("^[A-Za-z0-9_/]+$")] private static partial Regex AssetPath();
}

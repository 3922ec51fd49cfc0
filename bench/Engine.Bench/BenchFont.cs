/*
 * Walks up from the program's folder until one holds content/fonts, then makes the two Noto files
 * there the default font; past the root it throws.
 */
namespace Engine.Bench;

/// <summary>The game's own font for measurements that show text.</summary>
internal static class BenchFont
{
    public static void Use()
    {
        string? folder = AppContext.BaseDirectory;
        while (folder is not null && !Directory.Exists(Path.Combine(folder, "content", "fonts"))) folder = Path.GetDirectoryName(folder);
        string fonts = Path.Combine(folder ?? throw new DirectoryNotFoundException("content/fonts"), "content", "fonts");
        Font.Default = new Font("Strong", Path.Combine(fonts, "NotoSansTC_900Black.ttf"), Path.Combine(fonts, "NotoSansJP_900Black.ttf"));
    }
}

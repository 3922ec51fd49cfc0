/*
 * Checks how glyphs and pictures are packed into atlas pages and found again. The first test works
 * on a bare AtlasPage; the others go through Atlas, whose Glyphs and Pictures share its pages.
 * Places are given as fractions of a page, so the tests multiply by AtlasPage.Size to get pixels
 * and then read the page's Pixels directly.
 */
using System.Text;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class AtlasTests
{
    [Test]
    public void Pictures_do_not_overlap_and_use_the_page_well()
    {
        var page = new AtlasPage();
        // The fixed seed gives the same sizes in each run on the same runtime, so a failure can be
        // repeated.
        var random = new Random(1);
        var taken = new List<Rect>();
        long area = 0;
        // Takes places until one is refused, checking each against the page's edges and the
        // earlier ones. The sizes are mixed, from 4 to 119, and the taken area must still pass 85
        // percent.
        while (true)
        {
            int width = random.Next(4, 120), height = random.Next(4, 120);
            if (!page.TryTake(width, height, out int x, out int y)) break;
            var place = new Rect(x, y, width, height);
            Assert.That(place.MaxX <= AtlasPage.Size && place.MaxY <= AtlasPage.Size);
            Assert.That(!taken.Exists(t => t.Overlaps(place)));
            taken.Add(place);
            area += width * height;
        }
        Assert.That(area / (double)(AtlasPage.Size * AtlasPage.Size), Is.GreaterThan(0.85));
    }

    [Test]
    public void A_full_atlas_says_so_and_takes_everything_anew_after_it_was_emptied()
    {
        var atlas = new Atlas(maxPages: 1);
        Font font = Screens.Font;
        int shown = 0;
        // Walks through the CJK ideographs from their first code point until the page is full.
        // Characters that yield no picture have width 0 and are not counted.
        for (int c = 0x4E00; !atlas.IsFull; c++)
            if (atlas.Glyphs.Get(font, new Rune(c), 480, 0).Area.Width > 0) shown++;
        Assert.That(shown, Is.GreaterThan(200));
        Assert.That(atlas.Pictures.TryGet(new Texture2D(900, 900), new Rect(0, 0, 900, 900), 1, out _), Is.False);
        int version = atlas.Version;
        atlas.Empty();
        // A changed version tells holders of earlier places that these no longer count.
        Assert.That(atlas.Version, Is.GreaterThan(version));
        Assert.That(atlas.CanMakeRoom, Is.False, "nothing is missing");
        Assert.That(atlas.Glyphs.Get(font, new Rune('天'), 480, 0).Area.Width, Is.GreaterThan(0));
    }

    [Test]
    public void Pictures_are_kept_in_the_size_in_which_they_are_shown()
    {
        var atlas = new Atlas();
        // Two opaque columns and three half transparent ones; the highest byte is alpha.
        var texture = new Texture2D(5, 4, [.. Enumerable.Range(0, 20).Select(static i => i % 5 < 2 ? 0xFF0000FFu : 0x800000FFu)]);
        Assert.That(atlas.Pictures.TryGet(texture, new Rect(0, 0, texture.Width, texture.Height), 0.5f, out AtlasPlace place));
        Assert.That(place.Area.Size * AtlasPage.Size, Is.EqualTo(new Vector2(2.5f, 2)));
        // Index of the picture's first pixel: whole rows above it times the page size, plus its
        // column.
        int at = (int)(place.Area.Y * AtlasPage.Size) * AtlasPage.Size + (int)(place.Area.X * AtlasPage.Size);
        uint[] pixels = atlas.Pages[place.Page].Pixels;
        // At half size the first pixel merges columns 0 and 1, the next columns 2 and 3, whose
        // 0xFF becomes 0x80 through alpha. The pixel before them is the rim and repeats the edge.
        Assert.That((pixels[at - 1], pixels[at], pixels[at + 1]), Is.EqualTo((0xFF0000FFu, 0xFF0000FFu, 0x80000080u)),
            "with its rim, multiplied by alpha");
        texture.SetPixels(5, 4, [.. Enumerable.Repeat(0xFF00FF00u, 20)]);
        atlas.Pictures.TryGet(texture, new Rect(0, 0, texture.Width, texture.Height), 0.5f, out AtlasPlace changed);
        // New pixels of the same size overwrite the old place; only a new size, as below, needs
        // another.
        Assert.That((changed, pixels[at]), Is.EqualTo((place, 0xFF00FF00u)), "a film would fill the pages otherwise");
        texture.SetPixels(1, 1, [0xFF00FF00]);
        atlas.Pictures.TryGet(texture, new Rect(0, 0, texture.Width, texture.Height), 0.5f, out changed);
        Assert.That(changed, Is.Not.EqualTo(place));
    }

    [Test]
    public void A_part_of_a_large_picture_is_kept_alone_and_shows_nothing_of_its_neighbours()
    {
        var atlas = new Atlas();
        var sheet = new Texture2D(4000, 3);
        for (int i = 0; i < sheet.Pixels.Length; i++) sheet.Pixels[i] = i % 4000 is >= 100 and < 104 ? 0xFFFFFFFF : 0xFF0000FF;
        Assert.That(atlas.Pictures.TryGet(sheet, new Rect(0, 0, 4000, 3), 1, out _), Is.False);
        Assert.That(atlas.Pictures.TryGet(sheet, new Rect(100, 0, 4, 3), 1, out AtlasPlace place));
        int at = (int)(place.Area.Y * AtlasPage.Size) * AtlasPage.Size + (int)(place.Area.X * AtlasPage.Size);
        // Six pixels, the four of the part and a rim on each side. All are white, so the rim comes
        // from the part's own edge and not from the red beside it in the sheet.
        Assert.That(atlas.Pages[place.Page].Pixels[(at - 1)..(at + 5)], Is.All.EqualTo(uint.MaxValue));
        // The refused request for the whole sheet must not have opened a page.
        Assert.That(atlas.Pages.Count, Is.EqualTo(1));
    }

    [Test]
    public void Letters_and_outlines_have_pictures_of_their_own()
    {
        var atlas = new Atlas();
        GlyphPicture plain = atlas.Glyphs.Get(Screens.Font, new Rune('田'), 80, 0),
            outlined = atlas.Glyphs.Get(Screens.Font, new Rune('田'), 80, 12);
        // The outline makes the picture wider, so it needs an entry apart from the plain one.
        Assert.That(outlined.Area.Width - plain.Area.Width, Is.EqualTo(6).Within(1));
        Assert.That(atlas.Glyphs.Get(Screens.Font, new Rune(' '), 80, 0).Area.Width, Is.Zero);
        Assert.That(atlas.Glyphs.Get(Screens.Font, new Rune('田'), 80, 0), Is.EqualTo(plain));
    }
}

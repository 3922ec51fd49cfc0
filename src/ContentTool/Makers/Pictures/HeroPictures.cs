namespace Vandrix.ContentTool;

/// <summary>Paints the pictures of a hero that menus and the battle's displays show.</summary>
internal static class HeroPictures
{
    public static readonly Vector3 Blue = new(0.16f, 0.42f, 1f), Red = new(1f, 0.22f, 0.32f);

    public static IEnumerable<MadeFile> Of(Figure hero, ClipBook book)
    {
        string name = hero.Recipe.Name;
        yield return Portrait($"Hero/ui_game_hero_{name}", "calm", -24, 256, 256, 0.66f);
        yield return Portrait($"HeroHome/ui_Main_MenuAccountRoot_HERO_small_{name}", "calm", -24, 192, 192, 0.74f);
        yield return Portrait($"HeroHome/ui_Main_MenuAccountRoot_HERO_{name}", "glad", -24, 512, 512, 1.05f, 0.1f);
        yield return Portrait($"Hero/ui_battle_hero_cutin_{name}_00", "shout", -34, 640, 256, 0.62f);
        yield return Portrait($"Hero/ui_battle_hero_cutin_dead_{name}_00", "out", -34, 640, 256, 0.62f);
        using SKBitmap whole = Toon.Whole(hero, Frame("idle", "calm"), -24, 480, 680, 2.35f, Blue);
        yield return new MadeFile($"Hero/ui_game_deck_{name}_00.png", Png(whole));

        Stance Frame(string clip, string mood)
        {
            Stance stance = Baker.Bake(hero.Rig, book[clip, hero.Manner], hero.Prop)[0];
            stance.Mood = FaceSheet.Id(mood);
            return stance;
        }

        MadeFile Portrait(string path, string mood, float yaw, int width, int height, float metres, float up = 0.42f)
        {
            using SKBitmap picture = Toon.Portrait(hero, Frame("portrait", mood), yaw, width, height, Blue, metres, up);
            return new MadeFile(path + ".png", Png(picture));
        }
    }

    public static byte[] Png(SKBitmap picture)
    {
        using SKData data = picture.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}

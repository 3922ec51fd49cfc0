namespace Vandrix.ContentTool;

/// <summary>Paints the pictures of a hero that menus and the battle's displays show.</summary>
internal static class HeroPictures
{
    public static readonly Vector3 Blue = new(0.16f, 0.42f, 1f), Red = new(1f, 0.22f, 0.32f);

    /// <summary>Those that the pictures show a frame of.</summary>
    public static readonly string[] Clips = ["portrait", "idle"];

    public static IEnumerable<MadeFile> Of(Figure hero, ClipBook book)
    {
        string name = hero.Recipe.Name;
        (string Path, Func<SKBitmap> Paint)[] pictures =
        [
            ($"Hero/ui_game_hero_{name}", () => Portrait("calm", -24, 256, 256, 0.66f)),
            ($"Hero/ui_battle_hero_cutin_{name}_00", () => Portrait("shout", -34, 640, 256, 0.62f)),
            ($"Hero/ui_battle_hero_cutin_dead_{name}_00", () => Portrait("out", -34, 640, 256, 0.62f)),
            ($"Hero/ui_game_face_{name}_00", () => Portrait("calm", -14, 192, 192, 0.62f)),
            ($"Profile/Icon/ui_pro_icon_{name}", () => Portrait("glad", -14, 192, 192, 0.62f)),
            ($"Hero/ui_game_deck_{name}_00", () => Toon.Framed(hero, Frame("idle", "calm"), -14, 480, 680, 2.2f, Blue)),
            ($"HeroHome/ui_Main_MenuAccountRoot_HERO_{name}", () => Portrait("glad", -24, 512, 512, 1.05f, 0.1f)),
            ($"HeroHome/ui_Main_MenuAccountRoot_HERO_small_{name}", () => Portrait("calm", -24, 192, 192, 0.74f)),
        ];
        _ = hero.FacePicture;                           // made once, before all ask for it
        return pictures.AsParallel().AsOrdered().Select(picture =>
        {
            using SKBitmap painted = picture.Paint();
            return MadeFile.Png(picture.Path + ".png", painted);
        });

        Stance Frame(string clip, string mood)
        {
            Stance stance = Baker.Bake(hero.Rig, book[clip, hero.Manner], hero.Prop)[0];
            stance.Mood = FaceSheet.Id(mood);
            return stance;
        }

        SKBitmap Portrait(string mood, float yaw, int width, int height, float metres, float up = 0.42f) => Toon.Portrait(hero, Frame("portrait", mood), yaw, width, height, Blue, metres, up);
    }
}

namespace Vandrix.ContentTool;

/// <summary>Paints the pictures of a hero that menus and the battle's displays show.</summary>
internal static class HeroPictures
{
    public static readonly Vector3 Blue = new(0.16f, 0.42f, 1f), Red = new(1f, 0.22f, 0.32f);

    /// <summary>Those that the pictures show a frame of.</summary>
    public static readonly string[] Clips = ["portrait", "idle"];

    private sealed record Picture(string Path, Func<SKBitmap> Paint);

    public static IEnumerable<MadeFile> Of(Figure hero, ClipBook book)
    {
        string name = hero.Recipe.Name;
        Stance portrait = Baker.Bake(hero.Rig, book["portrait", hero.Manner], hero.Prop)[0];
        Stance idle = Baker.Bake(hero.Rig, book["idle", hero.Manner], hero.Prop)[0].With("calm");
        Figure known = SecondLook(hero, 0) is { IsKnownBy: true } second ? second.Figure : hero;
        List<Picture> pictures =
        [
            Portrait($"Hero/ui_game_hero_{name}", known, "calm", -24, 256, 256, 0.66f),
            Portrait($"Profile/Icon/ui_pro_icon_{name}", known, "glad", -14, 192, 192, 0.62f),
            Portrait($"HeroHome/ui_Main_MenuAccountRoot_HERO_{name}", known, "glad", -24, 512, 512, 1.05f, 0.1f),
            Portrait($"HeroHome/ui_Main_MenuAccountRoot_HERO_small_{name}", known, "calm", -24, 192, 192, 0.74f),
        ];
        foreach (Costume costume in Costume.AllOf(hero.Recipe))
        {
            Figure dressed = hero.In(costume);
            AddLook($"{name}_{costume.Number:00}", dressed);
            if (SecondLook(dressed, costume.Number) is { } other) AddLook($"{name}_{costume.Number:00}_01", other.Figure);
        }
        return pictures.AsParallel().AsOrdered().Select(picture =>
        {
            using SKBitmap painted = picture.Paint();
            return MadeFile.Png(picture.Path + ".png", painted);
        });

        void AddLook(string look, Figure figure) => pictures.AddRange(
            Portrait($"Hero/ui_battle_hero_cutin_{look}", figure, "shout", -34, 640, 256, 0.62f),
            Portrait($"Hero/ui_battle_hero_cutin_dead_{look}", figure, "out", -34, 640, 256, 0.62f),
            Portrait($"Hero/ui_game_face_{look}", figure, "calm", -14, 192, 192, 0.62f),
            new Picture($"Hero/ui_game_deck_{look}", () => Toon.Framed(figure, idle, -14, 480, 680, 2.2f, Blue)));

        Picture Portrait(string path, Figure figure, string mood, float yaw, int width, int height, float metres, float up = 0.42f) =>
            new(path, () => Toon.Portrait(figure, portrait.With(mood), yaw, width, height, Blue, metres, up));
    }

    /// <summary>
    /// "second hat costume=26": the game also asks for pictures in which what that bone carries is off, or on if it was hidden.
    /// With known=1 the hero's general pictures show this look.
    /// </summary>
    private static (Figure Figure, bool IsKnownBy)? SecondLook(Figure hero, int costume)
    {
        RecipeLine line = hero.Recipe.Of("second");
        if (line.Part == "") return null;
        bool isWorn = line.Number("costume", costume) == costume, isKnownBy = line.Number("known", 0) > 0;
        line.CheckAllAsked();
        if (hero.Rig.Has(line.Style)) return isWorn ? (hero.Switched(hero.Rig[line.Style]), isKnownBy) : null;
        line.Mistake($"no bone \"{line.Style}\"");
        return null;
    }
}

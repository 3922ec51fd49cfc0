using System.Text;
using static Vandrix.ContentTool.TreeWriter;

namespace Vandrix.ContentTool;

/// <summary>A stage's own sky and light, and the flight of its camera before a battle.</summary>
internal static class StageDay
{
    private static readonly (string Property, string Colour)[] s_sky =
    [
        ("_Top", "top"), ("_Middle", "middle"), ("_Horizon", "horizon"), ("_Ground", "ground"), ("_Mood1", "mood1"), ("_Mood2", "mood2"),
    ];

    public static IEnumerable<MadeFile> Files(string name, Arena arena)
    {
        if (arena.Day is { } day)
        {
            var text = new StringBuilder("Shader = Sky\n");
            foreach ((string property, string colour) in s_sky)
                if (day.Text(colour, "") is { Length: > 0 } told) text.Append($"{property} = {told}\n");
            yield return new MadeFile($"materials/{name}/sky.mat", Encoding.UTF8.GetBytes(text.ToString()));
        }
        if (arena.Gradation is { } run) yield return Gradation(name, run);
        if (arena.Shots.Count == 0) yield break;
        yield return new MadeFile($"clips/{name}/flight_blue.clip", ClipFormat.Encode(Flight(arena, side: 1)));
        yield return new MadeFile($"clips/{name}/flight_red.clip", ClipFormat.Encode(Flight(arena, side: -1)));
    }

    public static void Write(TreeWriter tree, string name, Arena arena)
    {
        if (arena.Shots.Count > 0)
            tree.Line(1, $"Flight | ClipPlayer Clip={name}/flight_blue Clips=[{name}/flight_blue, {name}/flight_red]");
        if (arena.Gradation is { } run)
            tree.Line(1, $"StageRoot | WorldGradation gradationTexture=textures/{name}/gradation gradationDir=Circle minRange={Number(run.Number("from", 0))}"
                + $" maxRange={Number(run.Number("to", 80))} intensity={Number(run.Number("strength", 0.5f))} gradationBlendMode=MultiplyBlend");
        if (arena.Day is not { } day) return;
        if (day.Text("tint", "") is { Length: > 0 } tint)
            tree.Line(1, $"+ KyStageAmplifyColorSetting m_LutTexture=textures/stage/{tint} m_BlendAmount=0.6");
        string Colour(string colour, string usual) => day.Text(colour, usual);
        float[] reach = day.Numbers("reach", 40, 430);
        float height = day.Number("height", 50);
        tree.Line(1, "+ KyStageLightSetting").Line(3, $"m_LightSettings.Skybox = {name}/sky")
            .Line(3, $"m_LightSettings.FogColor = {Colour("fog", "#D5E9EC")}")
            .Line(3, $"m_LightSettings.FogStartDistance = {Number(reach[0])}")
            .Line(3, $"m_LightSettings.FogEndDistance = {Number(reach[1])}")
            .Line(3, $"m_LightSettings.AmbientLight = {Colour("shade", "#FFFFFF")}")
            .Line(3, $"m_DirectionalLightSettings.DefaultRotation = ({Number(height)},-90,0)");
        tree.Line(1, "+ KyBlendSkyBox")
            .Line(3, $"m_mat = {name}/sky")
            .Line(3, $"m_blendLightColorDataArray = [(0 {Colour("sun", "#FFFFFF")}), "
            + $"(1 {Colour("sun1", "#FFFAF0")}), (2 {Colour("sun2", "#FFEBD8")})]");
        tree.Line(1, $"Sun turn {Number(height)},-90,0 | Light Color={Colour("sun", "#FFFFFF")}");
    }

    private static MadeFile Gradation(string name, RecipeLine line)
    {
        const int Steps = 128;
        using var picture = new SKBitmap(Steps, 4);
        (Vector3 inner, Vector3 outer) = (line.Paint("inner", "#ffffff").Rgb, line.Paint("outer", "#ffffff").Rgb);
        for (int x = 0; x < Steps; x++)
        {
            Vector3 colour = Vector3.Lerp(inner, outer, x / (Steps - 1f)) * 255;
            for (int y = 0; y < 4; y++) picture.SetPixel(x, y, new SKColor((byte)colour.X, (byte)colour.Y, (byte)colour.Z));
        }
        return MadeFile.Png($"textures/{name}/gradation.png", picture);
    }

    private static AnimationClip Flight(Arena arena, int side)
    {
        const int FramesASecond = 30;
        int frame = 0;
        var keys = new StringBuilder();
        string Place(RecipeLine shot, string name, Vector3 usual)
        {
            Vector3 place = shot.Vector(name, usual) * new Vector3(side, 1, side);
            return $"{Number(place.X)},{Number(place.Y)},{Number(place.Z)}";
        }
        foreach (RecipeLine shot in arena.Shots)
        {
            int last = frame + (int)(shot.Number("seconds", 5) * FramesASecond);
            Vector3 look = shot.Vector("look", default);
            keys.Append($"key cut at={frame} eye={Place(shot, "from", default)} look={Place(shot, "look", default)} fov=58\n");
            keys.Append($"key at={last - 1} eye={Place(shot, "to", default)} look={Place(shot, "past", look)}\n");
            frame = last;
        }
        var recipe = new Recipe("", $"camera flight frames={frame} loop=1 moves=StageCamera\n{keys}", new Mistakes());
        var flight = new Move(recipe.Lines[0]);
        foreach (RecipeLine key in recipe.Lines[1..]) flight.Add(key);
        return flight.ToClip();
    }
}

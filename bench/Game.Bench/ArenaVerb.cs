/*
 * Draws chosen stages from chosen places into one picture file. Run sets up an offscreen window
 * and a battle, and for each arena Open starts a match there, after which Take makes one picture
 * for each place. Take either arranges the heroes on the ground or, for a pair of points, goes
 * through TakeFrom with a camera of its own. Both let the battle run for some frames and end in
 * Draw, which hides the interface, paints one frame and reads it back. All of this works on the
 * one shared BattleStage, so the order of calls matters.
 */
using System.Numerics;
using Boot;
using Engine.Desktop;
using Engine.Ui;
using Game.Tests;
using SkiaSharp;
using Vandrix;

namespace Game.Bench;

/// <summary>
/// Draws arenas as the battle's camera sees them, without the interface: a row for each, from "at=X,Z,YAW/X,Z,YAW", told in metres from the
/// middle. With ";" between the places each arena has its own, and all stand side by side. Lounges can be drawn as well. "0,20,-40:0,3,0" is a
/// picture from one point of the world to another.
/// </summary>
internal sealed class ArenaVerb(BattleStage stage, IPainter painter)
{
    private const int Level = 3, MostNamed = 6;
    private static readonly string[] s_usual = ["0,-44,0", "-12,-26,-20", "0,-15,0", "15,-8,40"];

    public static void Run(Arguments arguments)
    {
        int width = arguments.Number("width", 360), height = arguments.Number("height", 640);
        using var stage = new BattleStage(width, height);
        using var window = new SdlWindow("Arenas", width, height, isOffscreen: true);
        // The window has to be the machine before the stage starts and stays so for all the
        // drawing; at the end NoMachine takes its place.
        Application.Machine = window;
        stage.Start(new DirectBattle(null));
        var verb = new ArenaVerb(stage, new GlPainter(window.Gl));
        string[] arenas = arguments.List("stage")
            ?? [.. KyMasterDataArenaStageInfo.Instance.GetRecordList().Select(static row => row.file)];
        // Set only if the text has a ";". It then needs at least one place for each arena, since
        // row picks from it; places beyond that are not used.
        string[]? own = arguments.Text("at") is { } told && told.Contains(';') ? told.Split(';') : null;
        string[] places = arguments.Text("at")?.Split('/') ?? s_usual;
        // With three arenas, four places and pictures of 360 x 640 the page is 1440 x 1920, a row
        // for each arena. With own places it is 1080 x 640, all in one row.
        using var page = own is null
            ? new SKBitmap(width * places.Length, height * arenas.Length)
            : new SKBitmap(width * arenas.Length, height);
        using var canvas = new SKCanvas(page);
        foreach ((int row, string arena) in arenas.Index())
        {
            verb.Open(arena, arguments.Number("seed", 1));
            foreach ((int column, string place) in (own is null ? places : [own[row]]).Index())
            {
                using SKImage picture = verb.Take(place, arguments.Number("wait", 40));
                canvas.DrawImage(picture, (own is null ? column : row) * width, own is null ? row * height : 0, SKSamplingOptions.Default);
            }
        }
        string file = arguments.Text("out") ?? "arenas.png";
        using SKData made =
            page.Encode(file.EndsWith(".jpg", StringComparison.Ordinal) ? SKEncodedImageFormat.Jpeg : SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(file, made.ToArray());
        Console.WriteLine(file);
        Application.Machine = new NoMachine();
    }

    private void Open(string name, int seed)
    {
        // A name that is neither a listed arena nor a built stage is taken for a lounge. The match
        // then starts on "st01" with players that stand still, and the lounge is loaded
        // afterwards.
        bool isArena = KyMasterDataArenaStageInfo.Instance.GetRecordList().Exists(row => row.file == name);
        bool isBuilt = BuiltStages.Find(name) is not null;
        int level = isArena || isBuilt ? Level : ComputerMatch.StandsStill;
        // The match is made for its effect on the stage, so the object itself isn't kept.
        _ = new ComputerMatch(stage, seed, level, level, arena: isArena || isBuilt ? name : "st01");
        if (isArena || isBuilt) return;
        KyBattleController.LoadStage(name);
        // Loading goes on over several frames, so the stage is stepped until it is done; a picture
        // taken earlier could miss parts of the lounge.
        stage.Until(() => !KyBattleController.IsLoadingStage(), "the lounge is there", 60);
    }

    /// <summary>Tells what the last frame took, and which things have the most triangles.</summary>
    private void Weigh()
    {
        // Counts what is enabled and active, whether or not the camera sees it. Three indices make
        // a triangle, and renderers without one of the two kinds of mesh count as 0 but still as
        // things.
        List<Renderer> shown = SceneObject.FindAll<Renderer>();
        shown.RemoveAll(static renderer => !renderer.Enabled || !renderer.SceneObject.ActiveInHierarchy);
        (string Name, int Triangles)[] meshes = [.. shown.Select(static renderer => (renderer.Name, renderer switch
        {
            MeshRenderer { Mesh: { } mesh } => mesh.Indices.Length / 3,
            SkinnedMeshRenderer { SharedMesh: { } mesh } => mesh.Indices.Length / 3,
            _ => 0,
        })).OrderByDescending(static one => one.Item2)];
        Console.WriteLine($"draws={(painter as GlPainter)?.DrawCalls} things={meshes.Length} "
            + $"figures={shown.OfType<SkinnedMeshRenderer>().Count()} triangles={meshes.Sum(static one => one.Triangles)}, "
            + string.Join(", ", meshes.Take(MostNamed).Select(static one => $"{one.Name} {one.Triangles}")));
    }

    /// <summary>Friends run ahead at both sides, and enemies come towards them.</summary>
    private SKImage Take(string place, int frames)
    {
        // Exactly two parts around a ":" mean eye and aim; anything else is read as X, Z and yaw
        // in degrees.
        if (place.Split(':') is [var from, var to]) return TakeFrom(Point(from), Point(to), frames);
        float[] numbers = [.. place.Split(',').Select(static number => float.Parse(number))];
        Quaternion facing = Maths.Euler(0, numbers[2], 0);
        Vector3 at = new(numbers[0], 0, numbers[1]);
        // Turns the offset by the yaw, then looks for ground within 6 units; if there is none the
        // hero stays where it was. For "0,-44,0" the own hero is wished to z -44, the first friend
        // to x -2.5, z -40, and the first enemy to x -2, z -35, facing back.
        void Put(KyBattleHeroControl hero, float aside, float ahead, bool isFoe)
        {
            Vector3 wish = at + Vector3.Transform(new Vector3(aside, 0, ahead), facing);
            if (NavMesh.SamplePosition(wish with { Y = 1 }, out Vector3 ground, 6))
                hero.Warp(ground + Vector3.UnitY * 0.1f, Maths.Euler(0, numbers[2] + (isFoe ? 180 : 0), 0), true);
        }
        Put(stage.Own, 0, 0, isFoe: false);
        foreach ((int i, KyBattleHeroControl friend) in stage.Friends.Index()) Put(friend, i * 6 - 2.5f, 4 + i * 3, isFoe: false);
        foreach ((int i, KyBattleHeroControl enemy) in stage.Enemies.Index()) Put(enemy, i * 3 - 2, 9 + i * 2, isFoe: true);
        // Switched off after the placing and before the frames run, so the hero's AI doesn't lead
        // it away from the wished place.
        stage.Own.SetIsBattleHeroAiEnable(false);
        stage.Step(frames);
        return Draw();
    }

    private SKImage TakeFrom(Vector3 eye, Vector3 aim, int frames)
    {
        // The extra camera has to live through Draw and is destroyed right after it, so that it
        // can't take part in the next picture.
        var view = new SceneObject("View");
        Camera camera = view.AddComponent<Camera>();
        (camera.Far, camera.FieldOfView, camera.Depth) = (700, 50, 90);
        view.Transform.Position = eye;
        // Eye and aim must differ, as their difference gives the direction of view.
        view.Transform.Rotation = Maths.LookRotation(aim - eye);
        stage.Step(frames);
        SKImage picture = Draw();
        EngineObject.DestroyNow(view);
        return picture;
    }

    private static Vector3 Point(string told)
    {
        float[] numbers = [.. told.Split(',').Select(static number => float.Parse(number))];
        return new Vector3(numbers[0], numbers[1], numbers[2]);
    }

    private SKImage Draw()
    {
        // Remembers just the canvases that are enabled now, so those that were already off stay
        // off afterwards. Canvases in the world are part of the scene and remain.
        List<Canvas> shown = [.. Canvas.Roots.Where(static canvas => canvas.Space != CanvasSpace.World && canvas.Enabled)];
        shown.ForEach(static canvas => canvas.Enabled = false);
        // The painter is set for this one frame only, after the frames that Take has stepped.
        Pictures.Painter = painter;
        try
        {
            stage.Step(1);
            Weigh();
            // The window is read back before the finally block restores painter and canvases, so
            // the picture shows the frame without the interface.
            return SKImage.FromEncodedData(Texture2D.FromWindow().EncodePng());
        }
        finally
        {
            Pictures.Painter = null;
            shown.ForEach(static canvas => canvas.Enabled = true);
        }
    }
}

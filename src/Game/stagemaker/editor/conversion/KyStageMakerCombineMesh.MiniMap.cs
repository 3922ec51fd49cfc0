/*
 * Makes the minimap pictures of a stage by photographing it from above. makeMiniMap hides the
 * loaded stage and the fog, lets Take draw everything in one colour, and derives first the black
 * shape and then its white outline from the picture. Sprites and scale go into the stage's
 * MinimapInfo. Whatever was hidden comes back in the finally block, even after a failure.
 */
namespace Vandrix;

// The minimap: the stage as seen from above, and its outline.
public static partial class KyStageMakerCombineMesh
{
    private const int MapSize = 256, OutlineWidth = 2;

    /// <summary>In metres: how much of the surroundings a map shows, and what it shows at least and at most to each side.</summary>
    private const float MapMargin = 4, LeastReach = 24, MostReach = 117;

    /// <summary>Keeps the corners of a wide stage within the map's round ones.</summary>
    private const float CornerReach = 0.61f;
    private const float HeightAboveStage = 10;
    private static readonly int s_maskColor = Shader.PropertyId("_COLORMASK_Color");
    /// <summary>
    /// The top byte is the alpha, so Opaque serves both as a mask to test it and as a value to set
    /// it.
    /// </summary>
    private const uint White = 0xFFFFFFFF, ClearWhite = 0x00FFFFFF, Black = 0xFF000000, ClearBlack = 0, Opaque = 0xFF000000;

    public static void makeMiniMap()
    {
        SceneObject maker = EngineObject.Copy(KyStageMakerBuildManager.Instance.MakeMiniMapTemplate);
        KyStage? stage = KyBattleController.LoadedStage;
        bool hadFog = SceneLook.Fog;
        float reach = ReachOf(KyStageMakerBuildManager.Instance.BlockMap);
        try
        {
            SceneLook.Fog = false;
            Show(stage, false);
            // Whatever is not pure white in the picture counts as stage, so blended pixels at an
            // edge become black too.
            Texture2D shape = ModifyTextureForMiniMap(Take(maker.GetComponentInChildren<Camera>()!, reach));
            Texture2D outline = ModifyTextureForMiniMapOutline(shape, OutlineWidth);
            if (stage == null) return;
            MinimapInfo map = stage.GetMinimapInfo();
            map.minimap = [SpriteOf(shape), SpriteOf(outline), SpriteOf(shape), SpriteOf(outline)];
            // Turns metres into shares of the map's half width: with a reach of 24, something 12
            // metres from the middle lies at 0.5.
            map.rate = new Vector2(1 / reach);
        }
        finally
        {
            Show(stage, true);
            SceneLook.Fog = hadFog;
            EngineObject.Destroy(maker);
        }
    }

    /// <summary>What the stage covers becomes black, the rest clear.</summary>
    internal static Texture2D ModifyTextureForMiniMap(Texture2D picture) => new(
        picture.Width, picture.Height, Array.ConvertAll(picture.Pixels, static pixel => (pixel | Opaque) == White ? ClearWhite : Black));

    /// <summary>
    /// Each opaque pixel paints the square around it: white outside the shape, clear within it.
    /// Tests read source, never result, so freshly painted pixels don't spread the outline further.
    /// </summary>
    internal static Texture2D ModifyTextureForMiniMapOutline(Texture2D shape, int width)
    {
        uint[] source = shape.Pixels, result = [.. source];
        int[] offsets = GetOutlineWidthArray(shape.Width, width);
        for (int p = 0; p < source.Length; p++)
        {
            if ((source[p] & Opaque) == 0) continue;
            foreach (int offset in offsets)
            {
                int other = p + offset;
                // The cast turns a negative index into a huge one, so one comparison covers both
                // ends of the array. Row ends are not checked: the shape must keep the outline's
                // width away from the left and right edges.
                if ((uint)other < (uint)source.Length) result[other] = (source[other] & Opaque) != 0 ? ClearBlack : White;
            }
        }
        return new Texture2D(shape.Width, shape.Height, result);
    }

    private static int[] GetOutlineWidthArray(int pictureWidth, int width)
    {
        int side = 2 * width + 1;
        // For a width of 2 and a picture 256 wide this gives 25 offsets, from -514 (two rows and
        // two pixels back) over 0 to 514.
        return [.. Enumerable.Range(0, side * side).Select(i => (i / side - width) * pictureWidth + i % side - width)];
    }

    /// <summary>A small stage fills the map as well as a large one.</summary>
    private static float ReachOf(KyBlockMap blocks)
    {
        float reach = LeastReach;
        foreach (KyBlockMapItem block in blocks.GetBlockMap().Values)
        {
            (int x, int z) = (Math.Abs(block.gpos.x), Math.Abs(block.gpos.z));
            // A block at (50, 0) asks for 54, by the margin. One at (50, 50) asks for 61, because
            // there the corner rule exceeds the margin's 54.
            reach = Math.Max(reach, Math.Max(Math.Max(x, z) + MapMargin, (x + z) * CornerReach));
        }
        return Math.Min(reach, MostReach);
    }

    private static Texture2D Take(Camera camera, float reach)
    {
        float top = KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT_Y_POS + HeightAboveStage;
        camera.Transform.Position = camera.Transform.Position with { Y = top };
        // The camera stands at top, so looking straight down it sees as far as -top, below the
        // lowest place allowed for pieces.
        camera.Far = 2 * top;
        camera.OrthographicSize = reach;
        // Only the outline of things counts: one small program draws them all.
        camera.ReplacementShader = Shader.Find("Hidden/ColorMaskShader");
        Shader.SetGlobal(s_maskColor, Color.Black);
        return StageMakerObjects.TakePicture(camera, MapSize, MapSize);
    }

    private static void Show(KyStage? stage, bool isShown)
    {
        if (stage == null) return;
        stage.ChangeStageVisible(isShown);
        stage.ChangeStageObjectVisible(isShown);
    }

    private static Sprite SpriteOf(Texture2D picture) => Sprite.FromTexture(picture);
}

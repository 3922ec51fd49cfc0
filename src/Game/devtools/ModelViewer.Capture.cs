/*
 * Renders the model into square pictures and writes them as PNG files. Both RenderCamera overloads
 * go through Take and Save; the one for several cameras also joins the pictures in SheetOf unless
 * isOutputSeparately is set. File names begin with charaPicFileName, which the two capture
 * handlers fill from the dropdowns.
 */
namespace Vandrix;

public sealed partial class ModelViewer
{
    private const float CaptureFieldOfView = 18.8747f;

    public void OnCapture() => charaPicFileName = TextOf(characterDropdown) + TextOf(variationDropdown);
    public void OnCaptureSingle() => charaPicFileName = TextOf(characterDropdown) + TextOf(variationDropdown);

    /// <summary>
    /// What the cameras see: a picture from each in a file of its own, or one sheet with all, the first at the lower left.
    /// </summary>
    /// <param name="addName">stands behind the model's name in the file's</param>
    public List<Texture2D> RenderCamera(IReadOnlyList<Camera> cameras, string addName)
    {
        var pictures = new List<Texture2D>();
        foreach (Camera camera in cameras)
        {
            Texture2D picture = Take(camera, picSize);
            pictures.Add(picture);
            if (isOutputSeparately)
                Save(picture, $"{charaPicFileName}_{addName}_{camera.Name.Replace("Camera_", "", StringComparison.Ordinal)}.png");
        }
        if (isOutputSeparately) return pictures;
        Texture2D sheet = SheetOf(pictures);
        // SheetOf has copied the pixels by now, so the single pictures can go.
        pictures.ForEach(EngineObject.DestroyNow);
        Save(sheet, $"{charaPicFileName}_{addName}.png");
        return [sheet];
    }

    public Texture2D RenderCamera(Camera camera, string addName)
    {
        Texture2D picture = Take(camera, picSizeSingle);
        Save(picture, $"{charaPicFileName}_{addName}.png");
        return picture;
    }

    private Texture2D Take(Camera camera, int size)
    {
        (camera.FieldOfView, camera.Clear, camera.BackgroundColor) = (CaptureFieldOfView, ClearMode.Color, bgColor);
        var target = new RenderTexture(size, size, depthBits: 32);
        camera.TargetTexture = target;
        camera.Render();
        // SheetOf reads picSize rows of picSize pixels from each picture, so it relies on
        // ReadPixels to give this one the target's size.
        var picture = new Texture2D(1, 1);
        picture.ReadPixels(target);
        // The camera lets go of the target before that is destroyed.
        camera.TargetTexture = null;
        EngineObject.DestroyNow(target);
        return picture;
    }

    private Texture2D SheetOf(List<Texture2D> pictures)
    {
        // The smallest square grid that holds them all: 5 pictures have a root of 2.24, so 3 cells
        // a side, which is 9216 pixels at a picSize of 3072.
        int cells = Math.Max(1, (int)Math.Ceiling(Math.Sqrt(pictures.Count))), side = cells * picSize;
        var pixels = new uint[side * side];
        Array.Fill(pixels, bgColor.ToBytes());
        for (int i = 0; i < pictures.Count; i++)
        {
            // Row 0 of the pixels is the top, so cells are counted from the bottom up. With 2
            // cells a side, picture 0 starts at left 0, top 3072, and picture 3 at left 3072, top
            // 0.
            int left = i % cells * picSize, top = (cells - 1 - i / cells) * picSize;
            for (int y = 0; y < picSize; y++)
                pictures[i].Pixels.AsSpan(y * picSize, picSize).CopyTo(pixels.AsSpan((top + y) * side + left));
        }
        return new Texture2D(side, side, pixels);
    }

    /// <summary>Without the folder nothing is written.</summary>
    private void Save(Texture2D picture, string file)
    {
        if (!Directory.Exists(saveDirectoryPath)) return;
        string path = Path.Combine(saveDirectoryPath, file);
        File.WriteAllBytes(path, picture.EncodePng());
        Log.Info("exportPath = " + path);
    }
}

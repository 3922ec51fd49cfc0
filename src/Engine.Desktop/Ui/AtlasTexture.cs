/*
 * Keeps an array texture in step with the atlas by sending only the rows that its pages have
 * marked as changed. Upload makes a new texture when there are more pages than layers, then sends
 * the marked rows and returns the handle. Callers have to take the handle afresh each time,
 * because it can change.
 */
using Engine.Ui;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>The graphics card's copy of the atlas: a layer for each page.</summary>
internal sealed unsafe class AtlasTexture(GL gl, GpuTextures textures)
{
    private uint _handle;
    private int _layers;

    /// <summary>Sends the rows that have changed.</summary>
    public uint Upload(Atlas atlas)
    {
        if (_layers < atlas.Pages.Count) Make(atlas.Pages.Count);
        for (int i = 0; i < atlas.Pages.Count; i++)
        {
            AtlasPage page = atlas.Pages[i];
            // DirtyTo lies behind the last changed row: from 10 to 14 sends the 4 rows 10 to 13.
            int from = page.DirtyFrom, rows = page.DirtyTo - from;
            if (rows <= 0) continue;
            textures.BindForUpload(TextureTarget.Texture2DArray, _handle);
            fixed (uint* p = &page.Pixels[from * AtlasPage.Size])
                gl.TexSubImage3D(TextureTarget.Texture2DArray, 0, 0, from, i, AtlasPage.Size, (uint)rows, 1, PixelFormat.Rgba,
                    PixelType.UnsignedByte, p);
            page.MarkUploaded();
        }
        return _handle;

        void Make(int layers)
        {
            if (_handle != 0) textures.Delete(_handle);
            _handle = gl.GenTexture();
            _layers = layers;
            textures.BindForUpload(TextureTarget.Texture2DArray, _handle);
            gl.TexImage3D(TextureTarget.Texture2DArray, 0, InternalFormat.Rgba8, AtlasPage.Size, AtlasPage.Size, (uint)layers, 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, null);
            textures.Parameters(TextureTarget.Texture2DArray, FilterMode.Linear, TextureWrap.Clamp);
            // The new texture has no content yet, so the loop in Upload has to send the pages
            // whole.
            foreach (AtlasPage page in atlas.Pages) page.MarkAllDirty();
        }
    }
}

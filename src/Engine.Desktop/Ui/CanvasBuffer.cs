/*
 * Holds the vertices of one canvas picture in a buffer, with a vertex array that remembers their
 * layout. Bind has to come before drawing and copies the vertices only when the picture's version
 * differs from the one last sent.
 */
using Engine.Ui;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>The graphics card's copy of a canvas' triangles.</summary>
internal sealed unsafe class CanvasBuffer
{
    private readonly GL _gl;
    private readonly uint _array, _corners;
    private int _version;

    public CanvasBuffer(GL gl, CanvasPicture picture)
    {
        (_gl, Picture) = (gl, picture);
        (_array, _corners) = (gl.GenVertexArray(), gl.GenBuffer());
        gl.BindVertexArray(_array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _corners);
        uint stride = (uint)sizeof(UiVertex);
        // The offsets have to match UiVertex: three floats fill the bytes 0 to 11, two fill 12 to
        // 19, four single bytes 20 to 23, and a float starts at 24. The single bytes are scaled,
        // so 255 arrives as 1.
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, stride, (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, stride, (void*)12);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, stride, (void*)20);
        gl.VertexAttribPointer(3, 1, VertexAttribPointerType.Float, false, stride, (void*)24);
        for (uint i = 0; i < 4; i++) gl.EnableVertexAttribArray(i);
    }

    public CanvasPicture Picture { get; }

    /// <summary>Makes the triangles those to be drawn, sent anew if they have changed.</summary>
    public void Bind()
    {
        _gl.BindVertexArray(_array);
        if (_version == Picture.Version) return;
        _version = Picture.Version;
        // Binding the vertex array does not bring back the array buffer, so the upload needs this.
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _corners);
        fixed (UiVertex* p = Picture.Vertices)
            _gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(Picture.Vertices.Length * sizeof(UiVertex)), p, BufferUsageARB.DynamicDraw);
    }

    public void Delete()
    {
        _gl.DeleteVertexArray(_array);
        _gl.DeleteBuffer(_corners);
    }
}

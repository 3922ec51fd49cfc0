namespace Engine;

/// <summary>
/// Where a picture is taken from, as matrices. They multiply row vectors: clip = point * View * Projection, with x, y and
/// depth from -1 to 1.
/// </summary>
public readonly record struct CameraView(Vector3 Position, Quaternion Rotation, Matrix4x4 View, Matrix4x4 Projection)
{
    public Matrix4x4 ViewProjection { get; } = View * Projection;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public static CameraView Perspective(Vector3 position, Quaternion rotation, float fieldOfView, float aspect, float near, float far)
    {
        // Not System.Numerics' own: its depths run from 0 to 1.
        float h = 1 / MathF.Tan(fieldOfView * Maths.DegreesToRadians / 2);
        return new CameraView(position, rotation, Look(position, rotation), new Matrix4x4(
            h / aspect, 0, 0, 0,
            0, h, 0, 0,
            0, 0, (far + near) / (far - near), 1,
            0, 0, -2 * far * near / (far - near), 0));
    }

    /// <param name="size">half the height that is seen, in the world's units</param>
    public static CameraView Orthographic(Vector3 position, Quaternion rotation, float size, float aspect, float near, float far) =>
        new(position, rotation, Look(position, rotation), new Matrix4x4(
            1 / (size * aspect), 0, 0, 0,
            0, 1 / size, 0, 0,
            0, 0, 2 / (far - near), 0,
            0, 0, -(far + near) / (far - near), 1));

    private static Matrix4x4 Look(Vector3 position, Quaternion rotation) =>
        Matrix4x4.CreateTranslation(-position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(rotation));
}

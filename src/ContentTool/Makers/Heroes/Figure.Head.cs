namespace Vandrix.ContentTool;

public sealed partial class Figure
{
    private void Head(RecipeLine line)
    {
        Paint skin = line.Paint("skin", "skin");
        float[] yaws = [180, 210, 238, 262, 282, 298, 312, 325, 337, 349, 0, 11, 23, 35, 48, 62, 78, 98, 122, 150];
        float[] heights = [0, 0.025f, 0.07f, 0.14f, 0.21f, 0.27f, 0.31f, 0.36f, 0.44f, 0.54f, 0.66f, 0.78f, 0.89f, 0.96f, 1];
        Part head = Piece(_skull.Skin);
        head.Grid(
            yaws.Length,
            heights.Length - 1,
            true,
            (c, r) => _skull.Flesh(yaws[c], heights[r]),
            (_, _) => skin,
            (c, r) => r is > 1 and < 12 && c is > 5 and < 15);
        int first = Model.Vertices.Count;
        Add(head);
        for (int i = first; i < Model.Vertices.Count; i++)
        {
            // Normals lean forward, so that the light draws one clean edge over the face instead of every dent.
            Vertex v = Model.Vertices[i];
            Vector3 place = (v.Position - _skull.Place(0, 0, 0)) / _skull.Size;
            float ahead = Smooth(-0.1f, 0.35f, place.Z);
            Model.Vertices[i] = v with
            {
                Uv = FaceSheet.Uv(place.X, place.Y),
                Normal = Unit(v.Normal * (1 - 0.55f * ahead) + new Vector3(0, 0.10f, 0.62f) * ahead),
            };
        }
        Part neck = Piece(Rig.Along(0.03f, "Spine2", "Neck", "Head"));
        Vector3 from = Rig.At("Neck") - new Vector3(0, 0.05f, 0.004f), to = Rig.At("Head") + new Vector3(0, 0.06f, -0.012f);
        float girth = line.Number("neck", 0.042f);
        Add(
            neck.Loft(
                10,
                1,
                -1,
                -1,
                new Ring(from, new(girth * 1.15f, 0, 0), new(0, 0, girth * 1.1f), skin),
                new Ring(to, new(girth, 0, 0), new(0, 0, girth), skin)));
        if (line.Number("ears", 1) is > 0 and var ears)
            foreach ((string _, float s) in Rig.Sides)
            {
                Vector3 root = _skull.At(s * 97, 0.41f, -0.02f), way = Unit(new(s, 0.18f, -0.45f)), up = Unit(new(s * 0.12f, 1, -0.25f)),
                    ahead = Vector3.Cross(up, way) * s;
                float size = _skull.Size * ears;
                Add(Piece(_skull.Skin).Loft(8, 1, -1, 0.1f, new Ring(root, up * 0.075f * size, ahead * 0.045f * size, skin),
                    new Ring(root + way * 0.07f * size, up * 0.105f * size, ahead * 0.062f * size, skin),
                    new Ring(root + way * 0.085f * size, up * 0.07f * size, ahead * 0.035f * size, skin.Tone(-0.12f))));
            }
    }

    /// <summary>A doll's head is sewn up at the back, with crosses.</summary>
    private void TrimSeam(RecipeLine line)
    {
        Paint thread = line.Paint("colour", "dark");
        for (float height = 0.24f; height < 0.9f; height += 0.15f)
            foreach (float side in (ReadOnlySpan<float>)[1, -1])
            {
                Ring At(float along) =>
                    new(_skull.At(180 + side * along * 9, height + along * 0.04f, 0.004f), new(0, 0.007f, 0), new(0, 0, 0.007f), thread);
                Add(Piece(_skull.Skin).Loft(4, 1, 0, 0, At(-1), At(1)));
            }
    }

    private void FaceEyes(RecipeLine line) => Face = new FaceStyle().With(line);

    private void FaceWoman(RecipeLine line) =>
        Face = new FaceStyle { Width = 9.8f, Height = 9.6f, Slant = 3, Lid = 0.3f, Pupil = 0.88f, BrowWeight = 2.2f, Mouth = 1.1f }
            .With(line);

    private void FaceMan(RecipeLine line) => Face = new FaceStyle
    {
        Width = 8.8f,
        Height = 8,
        Gap = 19,
        Lid = 0.4f,
        Pupil = 0.78f,
        Lash = 1.9f,
        BrowWeight = 4.2f,
        Blush = 0.3f,
        Mouth = 1.25f,
    }.With(line);
}

/*
 * Checks how a material treats properties, texture placement, keywords and its render queue in
 * relation to its shader. Each test builds its own material and reads the values back through its
 * public members. Version acts as a change counter: it rises by one when a value changes and stays
 * when a call has no effect.
 */
namespace Engine.Tests.Assets;

public sealed class MaterialTests
{
    [Test]
    public void Properties_that_the_shader_lacks_are_ignored()
    {
        var material = new Material(Shader.Stage);
        int version = material.Version;
        material.SetFloat("_AuraNoiseMag", 3);
        Assert.That((material.HasProperty("_AuraNoiseMag"), material.GetFloat("_AuraNoiseMag"), material.Version),
            Is.EqualTo((false, 0f, version)));
        material.SetFloat("_Outline", 0.5f);
        Assert.That((material.GetFloat("_Outline"), material.Version), Is.EqualTo((0.5f, version + 1)));
        material.SetFloat("_Outline", 0.5f);
        Assert.That(material.Version, Is.EqualTo(version + 1), "the same value is no change");
    }

    [Test]
    public void Values_outlive_a_change_of_shader()
    {
        var material = new Material(Shader.Stage);
        material.SetFloat("_Outline", 0.7f);
        material.Shader = Shader.Find("Plain_BG")!;
        // The value is hidden, not dropped: this shader lacks the property and reads 0, and 0.7
        // returns with the first shader.
        Assert.That((material.HasProperty("_Outline"), material.GetFloat("_Outline")), Is.EqualTo((false, 0f)));
        material.Shader = Shader.Stage;
        Assert.That(material.GetFloat("_Outline"), Is.EqualTo(0.7f));
    }

    [Test]
    public void A_texture_has_its_own_scale_and_offset()
    {
        var material = new Material(Shader.Hero) { MainTextureScale = new Vector2(2, 2) };
        // Setting the offset by name must leave the scale from the initializer alone; _MainTex and
        // the MainTexture members address the same texture.
        material.SetTextureOffset("_MainTex", new Vector2(0.25f, -0.125f));
        Assert.That((material.MainTextureScale, material.MainTextureOffset), Is.EqualTo((new Vector2(2, 2), new Vector2(0.25f, -0.125f))));
    }

    [Test]
    public void Keywords_start_as_the_shader_has_them_and_are_copied()
    {
        var material = new Material(Shader.Hero) { Name = "face", RenderQueue = 3002 };
        Assert.That((material.IsKeywordEnabled("TCP2_OUTLINE_CONST_SIZE"), material.IsKeywordEnabled("_GREYSCALE_ON")),
            Is.EqualTo((true, false)));
        material.DisableKeyword("TCP2_OUTLINE_CONST_SIZE");
        material.EnableKeyword("_GREYSCALE_ON");
        // The copy takes the keywords as they stand now, not as the shader starts them, so both
        // are the reverse of the first check.
        var copy = new Material(material);
        Assert.That((copy.Name, copy.RenderQueue, copy.IsKeywordEnabled("TCP2_OUTLINE_CONST_SIZE"), copy.IsKeywordEnabled("_GREYSCALE_ON")),
            Is.EqualTo(("face", 3002, false, true)));
        // Here -1 gives the choice back to the shader, whose queue is 2000. The original keeps
        // 3002, as the copy has its own number.
        copy.RenderQueue = -1;
        Assert.That((copy.RenderQueue, material.RenderQueue), Is.EqualTo((2000, 3002)));
    }

    [Test]
    public void The_main_colour_is_the_tint_where_there_is_no_colour()
    {
        var material = new Material(Shader.Find("Effect")!) { Color = Color.Red };
        // On this shader the main colour goes to _Color, and _Tint stays white.
        Assert.That((material.GetColor("_Color"), material.GetColor("_Tint")), Is.EqualTo((Color.Red, Color.White)));
        Assert.That(Shader.Find("No such shader"), Is.Null);
    }
}

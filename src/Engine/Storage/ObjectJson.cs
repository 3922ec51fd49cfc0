using System.Text;

namespace Engine;

/// <summary>
/// Plain records as JSON. Saves and peers hold this form and compare it byte by byte, so its layout never changes: fields in
/// the order of their declaration, those of base classes first.
/// </summary>
/// <remarks>Fields are the public ones without <see cref="NotInTemplateAttribute"/> and those with <see cref="TemplateFieldAttribute"/>.</remarks>
public static class ObjectJson
{
    /// <param name="indented">each member on a line of its own, four spaces a level</param>
    public static string Write(object value, bool indented = false) => new ObjectJsonWriter(indented).Write(value);

    /// <summary>Unknown members are skipped, missing ones and those that are null keep their default.</summary>
    /// <exception cref="FormatException">the text is no JSON, or a member is of another kind than its field</exception>
    public static T Read<T>(string text) => (T)ObjectJsonReader.Read(Encoding.UTF8.GetBytes(text), typeof(T), null);

    /// <summary>The same into an object that is there; what the text leaves out stays.</summary>
    /// <exception cref="FormatException">as for <see cref="Read{T}"/>; members before the mistake are set</exception>
    public static void ReadInto(string text, object target) =>
        ObjectJsonReader.Read(Encoding.UTF8.GetBytes(text), target.GetType(), target);
}

namespace Emberwold.Engine;

/// <summary>A component on the root of a template that keeps from which file it comes.</summary>
public interface ITemplateReader
{
    /// <summary>Of a template made from another one it is called again, with what was kept before still there.</summary>
    void OnTemplateRead(string path);
}

namespace Pimm.Packer;

/// <summary>One step of packing. It runs again only when its sources change, or the code that turns them into entries.</summary>
/// <param name="Bundle">The bundle that takes the entries.</param>
/// <param name="Sources">Files and folders below <see cref="Repository"/>; the first one is named when the job fails.</param>
/// <param name="Code">Files and folders of code, in the same way.</param>
/// <param name="Run">
/// Throws <see cref="ContentException"/> or any exception whose message begins with file and line. Entries that came
/// before it are packed.
/// </param>
internal sealed record PackJob(string Bundle, string[] Sources, string[] Code, Func<IEnumerable<PackedEntry>> Run);

/// <param name="Name">The kind's folder, then the asset's name: "templates/shop/UIShop".</param>
/// <param name="IsPacked">Data that compressing wouldn't make smaller, or that must open quickly.</param>
internal readonly record struct PackedEntry(string Name, byte[] Data, bool IsPacked = false);

/// <summary>Something wrong in a content file.</summary>
public sealed class ContentException(string file, int line, string what) : Exception($"{file}:{line}: {what}");

/*
 * Finds the package behind each published file, reads its description and collects its licence
 * texts. Packages with the same text are listed together above a single copy of it. A missing text
 * is logged as an error and the loop goes on, so one build names all that are missing; the result
 * is written only if there were none.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Microsoft.Build.Framework;
using Microsoft.Build.Utilities;

/// <summary>Puts the licences of all packages that a published game holds into one file. The build compiles and runs it.</summary>
public class WriteNotices : Task
{
    private const string Begin = "Ashen Bloom holds the software below. The licences of its fonts lie in assets/fonts/licences, those of its sounds in assets/sounds/CREDITS.txt.\n";

    [Required] public ITaskItem[] Published { get; set; }

    /// <summary>Holds the licences that packages only name, and what a package should have brought along, by its name.</summary>
    [Required] public string Texts { get; set; }

    [Required] public string To { get; set; }

    public override bool Execute()
    {
        // From a licence's text to the lines that name its packages.
        var users = new Dictionary<string, List<string>>();
        // Many files come from one package, hence Distinct; the ordinal order doesn't depend on
        // the machine's language.
        foreach (string folder in Published.Select(file => PackageOf(file.GetMetadata("FullPath"))).Where(folder => folder != null).Distinct().OrderBy(folder => folder, StringComparer.Ordinal))
        {
            // Going by local names passes over the XML namespace, which a plain name wouldn't
            // match. A missing element gives an empty group, not an exception.
            var about = XDocument.Load(Directory.GetFiles(folder, "*.nuspec")[0]).Root.Elements().First().Elements().ToLookup(e => e.Name.LocalName, e => e.Value);
            string name = about["id"].First(), owner = about["copyright"].FirstOrDefault() ?? "Copyright © " + about["authors"].First();
            var texts = Directory.GetFiles(folder).Where(file => Regex.IsMatch(Path.GetFileName(file), "^(licen[cs]e|copying|notice|third-?party)", RegexOptions.IgnoreCase)).ToList();
            // A package that only names "MIT" is looked up as MIT.txt.
            if (texts.Count == 0) texts.Add(Path.Combine(Texts, about["license"].FirstOrDefault() + ".txt"));
            if (File.Exists(Path.Combine(Texts, name + ".txt"))) texts.Add(Path.Combine(Texts, name + ".txt"));
            foreach (string file in texts)
            {
                if (!File.Exists(file))
                {
                    Log.LogError($"{name} has no licence with it: write its text to {file}");
                    continue;
                }
                // Texts that differ only in line endings or outer blanks become one key.
                string text = File.ReadAllText(file).Replace("\r", "").Trim();
                if (!users.TryGetValue(text, out var names)) users[text] = names = new List<string>();
                names.Add($"{name} {about["version"].First()}. {owner}");
            }
        }
        if (!Log.HasLoggedErrors) File.WriteAllText(To, Begin + string.Concat(users.Select(text => $"\n{new string('=', 80)}\n{string.Join("\n", text.Value)}\n\n{text.Key}\n")));
        return !Log.HasLoggedErrors;
    }

    // Only packages have such a file above what they bring.
    private static string PackageOf(string file)
    {
        // Climbs until a folder holds a .nuspec. Past the root it is null, and Execute leaves that
        // file out.
        string folder = Path.GetDirectoryName(file);
        while (folder != null && Directory.GetFiles(folder, "*.nuspec").Length == 0) folder = Path.GetDirectoryName(folder);
        return folder;
    }
}

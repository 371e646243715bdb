using System;
using System.Linq;
using Emberwold.Bench;

// dotnet run -c Release --project bench -- FILTER     (a part of a figure's name; without it all are measured)
var bench = new Bench(args.FirstOrDefault() ?? "");
foreach (Type type in typeof(IBenchmark).Assembly.GetTypes().OrderBy(type => type.Name, StringComparer.Ordinal))
{
    if (type.IsClass && typeof(IBenchmark).IsAssignableFrom(type))
    {
        ((IBenchmark)Activator.CreateInstance(type)!).Run(bench);
    }
}

return 0;

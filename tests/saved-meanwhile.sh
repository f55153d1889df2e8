#!/bin/sh
# A header that is saved while the compiler runs must be newer than what that makes, or the next build overlooks it.
set -e
compile=$PWD/cmake/compile
cd "$(mktemp -d)"
trap 'rm -r "$PWD"' EXIT
cat > compiler << 'END'
#!/bin/sh
sleep 0.1
touch header
sleep 0.1
echo made > "$2"
echo "$2: header" > "$2.d"
END
chmod +x compiler
for made in header.pch source.o; do
  "$compile" ./compiler -o $made
  [ header -nt $made ]
done
